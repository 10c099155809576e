import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { Key } from "../../../music/pitch/Key";
import { KeyMode } from "../../../music/pitch/KeyMode";
import type { CustomDrill } from "../../custom/CustomDrill";
import type { ZAVDrillType } from "../../ZAVDrillType";
import { ChordDensity } from "./ChordDensity";
import { ChordPosition } from "../ChordPosition";
import { Direction } from "../Direction";
import { PlayMode } from "../PlayMode";
import { findRow, type ConfigBuilders, type TypeConfig } from "./ConfigBuilders";
import { readChoice, readNumber, readOctaves, readSpeed } from "./customProperties";

/** The classic and the arcade drill. */
const builtInDrills = [
  { drills: [371, 18], keyMode: KeyMode.Major, fourNotesChords: false },
  { drills: [372, 19], keyMode: KeyMode.Major, fourNotesChords: true },
  { drills: [373, 20], keyMode: KeyMode.Minor, fourNotesChords: false },
  { drills: [374, 21], keyMode: KeyMode.Minor, fourNotesChords: true },
];

const usualOctaves = { octave1: 3, octave2: 3 };

/** Six keys of six questions each. */
const chordDegreeNumberOfQuestions = 36;
export const defaultNumberOfQuestionsPerKey = 6;

export const chordDegreeRecognitionConfigs: ConfigBuilders<ZAVDrillType.ChordDegreeRecognition> = {
  classic: ({ number }) => ({ ...createConfig(number), totalNumberOfQuestions: chordDegreeNumberOfQuestions }),
  arcade: ({ number }) => createConfig(number),
  custom(drill) {
    const keyMode = readChoice(drill, "keyMode", KeyMode, KeyMode.Major);
    return {
      ...readOctaves(drill, usualOctaves, 4),
      keyMode,
      fourNotesChords:
        readChoice(drill, "chordDensity", ChordDensity, ChordDensity.ThreeNotes) === ChordDensity.FourNotes,
      numberOfQuestionsPerKey: readNumber(drill, "numberOfChords", {
        ...AppConfig[AppId.ZAV].customDrills.chordsInKey,
        usual: defaultNumberOfQuestionsPerKey,
      }),
      degrees: readDegrees(drill, keyMode),
      mode: readChoice(drill, "mode", PlayMode, PlayMode.Harmonic),
      direction: readChoice(drill, "direction", Direction, Direction.Up),
      speed: readSpeed(drill),
      chordPositions: readChoice(drill, "chordPositions", ChordPosition, ChordPosition.Open),
      withInversions: drill.getProperty("withInversions", 0) === 1,
    };
  },
};

function createConfig(drillNumber: number): TypeConfig<ZAVDrillType.ChordDegreeRecognition> {
  const { keyMode, fourNotesChords } = findRow(builtInDrills, drillNumber);
  return {
    ...usualOctaves,
    keyMode,
    fourNotesChords,
    numberOfQuestionsPerKey: defaultNumberOfQuestionsPerKey,
    mode: PlayMode.Harmonic,
    direction: Direction.Up,
    speed: AppConfig[AppId.ZAV].arpeggiationSpeed,
    chordPositions: ChordPosition.Close,
    withInversions: false,
  };
}

/** One degree alone leaves nothing to tell apart: then all of the key are asked. */
function readDegrees(drill: CustomDrill, keyMode: KeyMode): readonly number[] | undefined {
  const count = new Key(keyMode).getNumberOfChordDegrees();
  const degrees = (drill.getPropertyArray("degrees") ?? []).filter((degree) => degree >= 0 && degree < count);
  return degrees.length >= 2 ? degrees : undefined;
}
