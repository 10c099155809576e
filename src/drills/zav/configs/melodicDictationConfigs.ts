import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { Note } from "../../../music/pitch/Note";
import { Scale } from "../../../music/pitch/Scale";
import { noScale, ScaleType } from "../../../music/pitch/ScaleType";
import type { CustomDrill } from "../../custom/CustomDrill";
import type { ZAVDrillType } from "../../ZAVDrillType";
import { DictationMoves } from "./DictationMoves";
import { DictationNoteLimit } from "./DictationNoteLimit";
import { getLimits, getMoves } from "./melodyRules";
import { questionRoots } from "../questions/questionRoots";
import type { MelodicDictationConfig } from "../ZAVDrillConfig";
import { findRow, type ConfigBuilders, type TypeConfig } from "./ConfigBuilders";
import { readChoice, readFlag, readNumber, readOctaves, readSpeed } from "./customProperties";
import { getMelodyLimit } from "./getMelodyLimit";

const { customDrills, melodicDictationSpeed } = AppConfig[AppId.ZAV];

/** The classic drills of both chapters, and the arcade drill. Without a scale the melodies are chromatic. */
const builtInDrills = [
  { drills: [351, 361, 14], scale: ScaleType.Major },
  { drills: [352, 362, 15], scale: ScaleType.NaturalMinor },
  { drills: [353, 363, 16], scale: ScaleType.HarmonicMinor },
  { drills: [354, 364, 17] },
];

/** From here on the melodies of the classic drills are longer and leap further. */
const firstHardDrill = 361;

const usualOctaves = { octave1: 3, octave2: 4 };

/** A melody takes long to write. */
const melodicDictationNumberOfQuestions = 12;

export const melodicDictationConfigs: ConfigBuilders<ZAVDrillType.MelodicDictation> = {
  classic: ({ number }) => ({
    ...createConfig(number, number >= firstHardDrill),
    totalNumberOfQuestions: melodicDictationNumberOfQuestions,
  }),
  arcade: ({ number }) => createConfig(number, false),
  custom(drill) {
    const type = drill.getProperty("scale", ScaleType.Major);
    const scale = type === noScale ? undefined : new Scale(type in ScaleType ? type : ScaleType.Major);
    const moves = readChoice(drill, "moves", DictationMoves, DictationMoves.Easy);
    const lowestNote = readChoice(drill, "lowestNote", DictationNoteLimit, DictationNoteLimit.FourthBelow);
    const highestNote = readChoice(drill, "highestNote", DictationNoteLimit, DictationNoteLimit.OctaveAbove);
    const fixedRoot = readFlag(drill, "fixedRoot");
    return {
      ...readOctaves(drill, usualOctaves, 6),
      scale,
      speed: readSpeed(drill, melodicDictationSpeed),
      fixedRoot,
      tonic: fixedRoot ? readTonic(drill) : undefined,
      numberOfNotes: readNumber(drill, "numberOfNotes", customDrills.notesOfMelody),
      availableMoves: getMoves(!scale, moves === DictationMoves.Hard),
      lowLimit: Math.min(0, getMelodyLimit(lowestNote, scale)),
      // A melody has to go somewhere.
      highLimit: Math.max(getMelodyLimit(DictationNoteLimit.FifthAbove, scale), getMelodyLimit(highestNote, scale)),
    };
  },
};

function createConfig(drillNumber: number, isHard: boolean): TypeConfig<ZAVDrillType.MelodicDictation> {
  const { scale } = findRow<{ drills: readonly number[]; scale?: ScaleType }>(builtInDrills, drillNumber);
  const isChromatic = scale === undefined;
  return {
    ...usualOctaves,
    scale: isChromatic ? undefined : new Scale(scale),
    speed: melodicDictationSpeed,
    fixedRoot: false,
    numberOfNotes: isHard ? 7 : 5,
    availableMoves: getMoves(isChromatic, isHard),
    ...getLimits(isChromatic, isHard),
  };
}

/** The octave in the number of the note says nothing: it is drawn like that of any other tonic. */
function readTonic(drill: CustomDrill): MelodicDictationConfig["tonic"] {
  const id = drill.getProperty("tonic", 0);
  const letter = Note.getNoteFromId(id);
  const alteration = Note.getAlterationFromId(id);
  // From other notes some scales could not be written.
  const canBeTonic = questionRoots.some((root) => root[0] === letter && root[1] === alteration);
  return canBeTonic ? { letter, alteration } : undefined;
}
