import { Fraction } from "./Fraction";
import { NoteValue } from "./NoteValue";
import { NoteValueType } from "./NoteValueType";
import { membersOf, readFraction } from "./storedValues";
import type { TimeSignature } from "./TimeSignature";

/** Printed where the meter changes: the first note value of the old meter lasts as long as the second of the new one. */
export class MixedMeterHelper {
  firstNoteValue: NoteValue;
  secondNoteValue: NoteValue;

  constructor(firstNoteValue: NoteValue, secondNoteValue: NoteValue) {
    this.firstNoteValue = firstNoteValue;
    this.secondNoteValue = secondNoteValue;
  }

  static getEqualNoteDurationHelper(previous: TimeSignature, next: TimeSignature): MixedMeterHelper {
    const noteValue = noteOf(1, Math.max(previous.denominator, next.denominator));
    return new MixedMeterHelper(noteValue, noteValue);
  }

  static getEqualBeatHelper(previous: TimeSignature, next: TimeSignature): MixedMeterHelper {
    return new MixedMeterHelper(getBeatNote(previous), getBeatNote(next));
  }

  /** Both are notes, whatever was stored. */
  static fromJSONObject(object: unknown): MixedMeterHelper {
    const { firstNoteValue, secondNoteValue } = membersOf(object);
    const readNote = (stored: unknown) => NoteValue.get(readFraction(membersOf(stored).fraction), NoteValueType.Note);
    return new MixedMeterHelper(readNote(firstNoteValue), readNote(secondNoteValue));
  }

  toString(): string {
    return `${this.firstNoteValue.toString()}=${this.secondNoteValue.toString()}`;
  }
}

function getBeatNote(timeSignature: TimeSignature): NoteValue {
  return noteOf(timeSignature.isCompoundTimeSignature() ? 3 : 1, timeSignature.denominator);
}

function noteOf(numerator: number, denominator: number): NoteValue {
  const noteValue = NoteValue.find(new Fraction(numerator, denominator), NoteValueType.Note);
  if (!noteValue) throw new Error("Illegal argument exception");
  return noteValue;
}
