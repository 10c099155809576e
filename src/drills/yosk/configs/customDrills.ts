import { classicOctaves } from "../../../audio/banks/ClassicSoundBanks";
import { Clef } from "../../../music/pitch/Clef";
import { KeySignature } from "../../../music/pitch/KeySignature";
import { CustomDrill } from "../../custom/CustomDrill";
import * as custom from "../../custom/customReadingDrill";
import { LowNotesAndAudio } from "../../custom/LowNotesAndAudio";
import { randomFirstClef, randomFirstKeySignature } from "../../custom/randomFirst";
import { applyKeySignature } from "../applyKeySignature";
import { isTooLowToHear } from "../getHeardNote";
import type { Difficulty, ReadingContent } from "./NoteReadingDrillConfig";

const { NotSet, AddOctaveToLowNotes, AddOctaveToAllNotes, NoAudioForLowNotes, NoAudioForAllNotes } = LowNotesAndAudio;

/** The places on the staff that the editor offers: five ledger lines each way. */
export const [lowestPosition, highestPosition] = [-10, 18];

export function getCustomContent(stored: CustomDrill): ReadingContent {
  const drill = withinTheEditorsRanges(stored);
  const clefs = custom.getAvailableClefs(drill);
  const keySignatures = custom.getAvailableKeySignatures(drill);
  const difficulty: Difficulty = {
    notesBeforeClefChange: [
      custom.getNotesBeforeAChange(drill, "minimumNumberOfNotesBeforeAClefChange"),
      custom.getNotesBeforeAChange(drill, "maximumNumberOfNotesBeforeAClefChange"),
    ],
    notesBeforeKeySignatureChange: [
      custom.getNotesBeforeAChange(drill, "minimumNumberOfNotesBeforeAKeySignatureChange"),
      custom.getNotesBeforeAChange(drill, "maximumNumberOfNotesBeforeAKeySignatureChange"),
    ],
    percentageOfForcedSeconds: custom.getPercentageOfForcedSeconds(drill),
  };
  return {
    availableClefs: clefs,
    firstClef: chooseFirst(custom.getFirstClef(drill), clefs, randomFirstClef),
    // Sharps and flats cannot be placed before there is a clef.
    startsWithAFixedClef:
      custom.startsWithAFixedClef(drill) || keySignatures.some((key) => key !== KeySignature.CMajor),
    availableKeySignatures: keySignatures,
    firstKeySignature: chooseFirst(custom.getFirstKeySignature(drill), keySignatures, randomFirstKeySignature),
    startsWithAFixedKeySignature: custom.startsWithAFixedKeySignature(drill),
    availableNotes: custom.getAvailableNotes(drill),
    maxIntervalNumber: custom.getMaxIntervalNumber(drill),
    lowNotesAndAudio: getLowNotesAndAudio(drill),
    smartKeyboardConfiguration: custom.getDrillSmartKeyboardConfiguration(drill),
    getDifficulty: () => difficulty,
  };
}

/** Drills also come from other users. This copy has nothing twice, and no clef, key or note that the app lacks. */
function withinTheEditorsRanges(stored: CustomDrill): CustomDrill {
  const drill = new CustomDrill(stored.app, stored.getString());
  const keep = (key: string, exists: (value: number) => boolean) =>
    drill.setProperty(key, [...new Set(drill.getPropertyArray(key))].filter(exists));
  keep("clefs", (clef) => clef in Clef && clef !== Clef.FrenchViolinKey && clef !== Clef.SubBassClef);
  keep("keySignatures", (keySignature) => keySignature in KeySignature);
  for (const clef of custom.getAvailableClefs(drill)) {
    keep(`notePositions_${clef}`, (position) => position >= lowestPosition && position <= highestPosition);
  }
  return drill;
}

function chooseFirst<Item extends number, Random extends number>(
  wanted: Item | Random,
  available: readonly Item[],
  random: Random,
): Item | Random {
  return wanted === random ? random : (available.find((item) => item === wanted) ?? available[0] ?? random);
}

/** The ways to deal with notes of a drill that are too low for the instruments. Empty when it has no such note. */
export function getLowNotesChoices(drill: CustomDrill): LowNotesAndAudio[] {
  const range = custom.getMinimumAndMaximumNotes(drill);
  if (!range) return [];
  const [lowest, highest] = range;
  const keySignatures = custom.getAvailableKeySignatures(drill);
  if (!keySignatures.some((key) => isTooLowToHear(applyKeySignature(lowest, key)))) return [];
  const hasRoomAbove = highest.getOctave() < classicOctaves.at(-1)!;
  return [AddOctaveToLowNotes, ...(hasRoomAbove ? [AddOctaveToAllNotes] : []), NoAudioForLowNotes, NoAudioForAllNotes];
}

function getLowNotesAndAudio(drill: CustomDrill): LowNotesAndAudio {
  const choices = getLowNotesChoices(drill);
  if (choices.length === 0) return NotSet;
  const wanted: LowNotesAndAudio = drill.getProperty("lowNotesAndAudio", NoAudioForLowNotes);
  if (!(wanted in LowNotesAndAudio)) return NoAudioForLowNotes;
  return wanted === AddOctaveToAllNotes && !choices.includes(wanted) ? AddOctaveToLowNotes : wanted;
}
