import { ClefPositions } from "../../../music/pitch/ClefPositions";
import { IntervalNumber } from "../../../music/pitch/IntervalNumber";
import { KeySignature } from "../../../music/pitch/KeySignature";
import { LowNotesAndAudio } from "../../custom/LowNotesAndAudio";
import { randomFirstClef, randomFirstKeySignature } from "../../custom/randomFirst";
import type { ReadingContent } from "./NoteReadingDrillConfig";

/** In the order in which they are learnt: one sharp, one flat, two sharps, and so on to six. */
export const twelveKeySignatures: readonly KeySignature[] = [1, -1, 2, -2, 3, -3, 4, -4, 5, -5, 6, -6];

export const cMajorAlone: readonly KeySignature[] = [KeySignature.CMajor];

interface OwnContent extends Pick<
  ReadingContent,
  "availableClefs" | "availableKeySignatures" | "smartKeyboardConfiguration" | "getDifficulty"
> {
  /** The same in every clef, each as often as its weight says. */
  readonly positions: readonly number[];
}

/** Adds what is the same in all classic and arcade drills: where there is a choice, the start is left to chance. */
export function buildContent({ positions, ...own }: OwnContent): ReadingContent {
  const { availableClefs: clefs, availableKeySignatures: keys } = own;
  return {
    ...own,
    availableNotes: new Map(clefs.map((clef) => [clef, positions.map((at) => ClefPositions.getNoteAt(clef, at))])),
    firstClef: clefs.length === 1 ? clefs[0]! : randomFirstClef,
    startsWithAFixedClef: clefs.length === 1,
    firstKeySignature: keys.length === 1 ? keys[0]! : randomFirstKeySignature,
    startsWithAFixedKeySignature: true,
    maxIntervalNumber: IntervalNumber.Unison,
    lowNotesAndAudio: LowNotesAndAudio.NotSet,
  };
}
