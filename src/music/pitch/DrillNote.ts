import { Clef } from "./Clef";
import { KeySignature } from "./KeySignature";
import { Note } from "./Note";
import { QuestionStatus } from "./QuestionStatus";
import { ReadingNoteValue } from "./ReadingNoteValue";

/** One note to read: how it stands on the staff and how it was answered. */
export class DrillNote {
  private note = new Note();
  private value = ReadingNoteValue.QuarterNote;
  private status = QuestionStatus.NotYetAnswered;
  /** In ns of the monotonic clock. */
  private answeredTime = 0;
  private clef = Clef.TrebleClef;
  private _isAClefChange = false;
  private keySignature = KeySignature.CMajor;
  private _isAKeySignatureChange = false;
  /** The staff moves at least this fast while the note is asked in arcade mode. */
  private arcadeMinimumSpeed = 0;
  /** In ms. */
  private arcadeTimeoutValue = 0;

  getNote(): Note {
    return this.note;
  }

  setNote(note: Note): void {
    this.note = note;
  }

  getValue(): ReadingNoteValue {
    return this.value;
  }

  setValue(value: ReadingNoteValue): void {
    this.value = value;
  }

  getStatus(): QuestionStatus {
    return this.status;
  }

  setStatus(status: QuestionStatus): void {
    this.status = status;
  }

  getAnsweredTime(): number {
    return this.answeredTime;
  }

  setAnsweredTime(answeredTime: number): void {
    this.answeredTime = answeredTime;
  }

  getClef(): Clef {
    return this.clef;
  }

  setClef(clef: Clef): void {
    this.clef = clef;
  }

  /** Whether a new clef is drawn in front of the note. */
  isAClefChange(): boolean {
    return this._isAClefChange;
  }

  setIsAClefChange(isAClefChange: boolean): void {
    this._isAClefChange = isAClefChange;
  }

  getKeySignature(): KeySignature {
    return this.keySignature;
  }

  setKeySignature(keySignature: KeySignature): void {
    this.keySignature = keySignature;
  }

  /** Whether a new key signature is drawn in front of the note. */
  isAKeySignatureChange(): boolean {
    return this._isAKeySignatureChange;
  }

  setIsAKeySignatureChange(isAKeySignatureChange: boolean): void {
    this._isAKeySignatureChange = isAKeySignatureChange;
  }

  getArcadeMinimumSpeed(): number {
    return this.arcadeMinimumSpeed;
  }

  setArcadeMinimumSpeed(arcadeMinimumSpeed: number): void {
    this.arcadeMinimumSpeed = arcadeMinimumSpeed;
  }

  getArcadeTimeoutValue(): number {
    return this.arcadeTimeoutValue;
  }

  setArcadeTimeoutValue(arcadeTimeoutValue: number): void {
    this.arcadeTimeoutValue = arcadeTimeoutValue;
  }
}
