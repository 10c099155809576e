import type { Clef } from "../pitch/Clef";
import type { KeySignature } from "../pitch/KeySignature";
import type { NoteReadingDrillDataHelper } from "./NoteReadingDrillDataHelper";

/** The drill as a scrolling staff knows it. Only the notes change while it is played. */
export interface ScrollingDrill {
  readonly notes: NoteReadingDrillDataHelper;
  /** 0 when the drill has no set length. */
  readonly totalNumberOfQuestions: number;
  readonly isArcade: boolean;
  readonly multipleClefs: boolean;
  readonly multipleKeySignatures: boolean;
  /** Whether the first clef stands at the left before any note comes. If not, the first note has to be a clef change. */
  readonly startsWithAFixedClef: boolean;
  readonly firstClef: Clef;
  readonly startsWithAFixedKeySignature: boolean;
  readonly firstKeySignature: KeySignature;
}
