import type { Clef } from "../pitch/Clef";
import type { KeySignature } from "../pitch/KeySignature";
import type { NoteReadingDrillDataHelper } from "./NoteReadingDrillDataHelper";
import type { NoteReadingDrillStatus } from "./NoteReadingDrillStatus";

/** The run of a reading drill, as its staff sees it. All of this is asked in every frame, so none of it may allocate. */
export interface NoteReadingController {
  getStatus(): NoteReadingDrillStatus;
  getDataHelper(): NoteReadingDrillDataHelper;
  /** 0 when the drill has no set length. */
  getTotalNumberOfQuestions(): number;
  isAnArcadeDrill(): boolean;

  /** Whether the clef stands at the left before any note comes. If not, the first note has to be a clef change. */
  startsWithAFixedClef(): boolean;
  isMultipleClefs(): boolean;
  /** Asked only before the first question; after that each note knows its own. The same holds for the key signature. */
  getClef(): Clef;
  startsWithAFixedKeySignature(): boolean;
  isMultipleKeySignatures(): boolean;
  getKeySignature(): KeySignature;

  /** Called when the staff has appeared. It has to leave `NotStarted` and to add the first notes. */
  nextQuestion(): void;
  /** Called once for each question, in the first frame that shows its note under the cursor. */
  setQuestionStartTime(): void;

  /** Called in every frame in which an arcade staff moves. */
  resetCompletionBar(): void;
  isAnimatingCompletionBar(): boolean;
  /** Called when an arcade staff waits on the cursor note and no countdown runs. */
  startCompletionBarAnimation(timeoutMs: number): void;
}
