import type { Clef } from "../pitch/Clef";
import type { DrillNote } from "../pitch/DrillNote";
import type { KeySignature } from "../pitch/KeySignature";
import type { Note } from "../pitch/Note";
import { QuestionStatus } from "../pitch/QuestionStatus";

/** Room for the ten notes that a run keeps ahead, and for all answered ones that can still be on the staff. */
const ringSize = 32;
const maxEqualNotesInARow = 3;

/** The properties of a note that decide how it is written. */
type WrittenNote = Pick<DrillNote, "note" | "value" | "clef" | "keySignature">;

/**
 * The notes of a reading drill, counted from 0 over the whole drill. The run adds them ahead of the cursor and answers
 * them at the cursor; the staff reads them in every frame. Only the last 32 are kept, so an endless drill does not grow.
 */
export class NoteReadingDrillDataHelper {
  private readonly drillNotes: DrillNote[] = [];
  private numberOfAddedNotes = 0;
  private cursor = 0;

  addDrillNote({ note, value, clef, keySignature }: WrittenNote): DrillNote {
    const last = this.getDrillNoteAt(this.numberOfAddedNotes - 1);
    const added = {
      note,
      value,
      clef,
      isAClefChange: last !== null && last.clef !== clef,
      keySignature,
      isAKeySignatureChange: last !== null && last.keySignature !== keySignature,
      status: QuestionStatus.NotYetAnswered,
      answeredNanos: 0,
      arcadeMinimumSpeed: 0,
      arcadeTimeoutMs: 0,
    };
    this.drillNotes[this.numberOfAddedNotes++ % ringSize] = added;
    return added;
  }

  /** Null for a note that is not added yet or no longer kept. */
  getDrillNoteAt(index: number): DrillNote | null {
    const isKept = index >= Math.max(0, this.numberOfAddedNotes - ringSize) && index < this.numberOfAddedNotes;
    return isKept ? this.drillNotes[index % ringSize]! : null;
  }

  getNumberOfAddedNotes(): number {
    return this.numberOfAddedNotes;
  }

  /** The index of the next note to answer, which is also the number of answered ones. */
  getCursorPosition(): number {
    return this.cursor;
  }

  moveCursorPositionToNextNote(): void {
    this.cursor++;
  }

  /** Whether a note would repeat the last one, or with `allowSameNote` be the fourth of its name in a row. */
  isRepeat(note: Note, clef: Clef, keySignature: KeySignature, allowSameNote: boolean): boolean {
    const count = allowSameNote ? maxEqualNotesInARow : 1;
    for (let back = 1; back <= count; back++) {
      const earlier = this.getDrillNoteAt(this.numberOfAddedNotes - back);
      if (earlier?.clef !== clef || earlier.keySignature !== keySignature) return false;
      const other = earlier.note;
      if (other.getNote() !== note.getNote() || other.getAlteration() !== note.getAlteration()) return false;
      if (back === 1 && other.getOctave() !== note.getOctave()) return false;
    }
    return true;
  }
}
