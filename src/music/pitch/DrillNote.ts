import type { Clef } from "./Clef";
import type { KeySignature } from "./KeySignature";
import type { Note } from "./Note";
import type { QuestionStatus } from "./QuestionStatus";
import type { ReadingNoteValue } from "./ReadingNoteValue";

/** One note to read: how it stands on the staff and how it was answered. */
export interface DrillNote {
  /** Natural: the key signature alters it. */
  readonly note: Note;
  readonly value: ReadingNoteValue;
  readonly clef: Clef;
  /** Whether a new clef is drawn in front of the note. */
  isAClefChange: boolean;
  readonly keySignature: KeySignature;
  /** Whether a new key signature is drawn in front of the note. */
  isAKeySignatureChange: boolean;
  status: QuestionStatus;
  /** On the clock of the display's frames. */
  answeredNanos: number;
  /** The staff moves at least this fast while the note is asked in arcade mode. */
  arcadeMinimumSpeed: number;
  /** The time for an answer in arcade mode. */
  arcadeTimeoutMs: number;
}

/** Makes `target` like `source`. Each keeps its own note, so that one can be changed without the other. */
export function cloneInto(source: DrillNote, target: DrillNote): void {
  const { note } = target;
  source.note.cloneInto(note);
  Object.assign(target, source, { note });
}
