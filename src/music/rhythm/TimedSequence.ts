import { Cursor } from "./Cursor";
import { Fraction } from "./Fraction";
import { MusicItemSequence } from "./MusicItemSequence";
import { NoteLength } from "./NoteLength";
import { NoteValue } from "./NoteValue";
import { NoteValueType } from "./NoteValueType";
import { Tie } from "./Tie";
import type { TimeSignature } from "./TimeSignature";

const nanosPerMinute = 60e9;

/** Beyond rounding, two durations that differ by less are the same. */
const sameDurationNanos = 1000;

/** Music items in a meter and at a tempo: where the beats are and when the notes sound. All times are nanoseconds. */
export abstract class TimedSequence extends MusicItemSequence {
  timeSignature: TimeSignature;
  /** Beats a minute: dotted beats in a compound meter, otherwise notes of its denominator. May be a fraction. */
  tempo: number;
  /** Reused by every walk, since staves are walked at each redraw. */
  protected readonly cursor: Cursor;
  private readonly realFraction = new Fraction();

  constructor(timeSignature: TimeSignature, tempo: number) {
    super();
    this.timeSignature = timeSignature;
    this.tempo = tempo;
    this.cursor = new Cursor(timeSignature);
  }

  /**
   * How long a note sounds on that was tied over the bar line in front of a bar: up to the end of the last tied note,
   * through as many bars as it takes. The bars of one voice are `step` places apart. Behind the last one there is the
   * closing note of the staff, or `lengthBehindTheEnd`.
   */
  static getLinkedNoteValuesDuration(
    falloutNoteDisplayed: boolean,
    swing: boolean,
    startIndex: number,
    step: number,
    bars: readonly TimedSequence[],
    lengthBehindTheEnd = 0,
  ): number {
    let sum = 0;
    let bar: TimedSequence | undefined;
    for (let index = startIndex; index < bars.length; index += step) {
      bar = bars[index]!;
      const duration = bar.getLinkedNoteValuesDuration(swing);
      sum += duration;
      const isTiedOverWhole = Math.abs(duration - bar.getDuration()) < sameDurationNanos;
      if (!isTiedOverWhole || !bar.isEndingWithATie()) return sum;
    }
    if (!bar) return 0;
    return sum + (falloutNoteDisplayed ? bar.getFalloutNoteDuration() : lengthBehindTheEnd);
  }

  getTimeSignature(): TimeSignature {
    return this.timeSignature;
  }

  setTempo(tempo: number): void {
    this.tempo = tempo;
  }

  /** Notes of the denominator a minute. */
  getDenominatorTempo(): number {
    return this.timeSignature.isCompoundTimeSignature() ? 3 * this.tempo : this.tempo;
  }

  getDuration(): number {
    return Math.round((nanosPerMinute * this.timeSignature.numerator) / this.getDenominatorTempo());
  }

  getBeatDuration(beat: number): number {
    return this.getFractionDuration(this.timeSignature.getBeat(beat));
  }

  getNoteValueDuration(noteValue: NoteValue): number {
    return this.getFractionDuration(noteValue.fraction);
  }

  getFractionDuration({ numerator, denominator }: Fraction): number {
    return this.getFractionDurationFromValues(numerator, denominator);
  }

  getFractionDurationFromValues(numerator: number, denominator: number): number {
    // Answers are compared with questions by these numbers, so the order of the operations is always the same.
    const nanos = nanosPerMinute / this.getDenominatorTempo();
    return Math.round((nanos * this.timeSignature.denominator * numerator) / denominator);
  }

  /** The length of the note that closes a staff on the downbeat behind its last bar. */
  getFalloutNoteDuration(): number {
    return this.getBeatDuration(1);
  }

  getFalloutNoteValue(): NoteValue {
    return NoteValue.get(this.timeSignature.getBeat(1), NoteValueType.Note);
  }

  getBeatTimecodes(start: number): number[] {
    const consumed = new Fraction(0, 1);
    return this.timeSignature.beats.map((beat) => {
      const timecode = start + this.getFractionDuration(consumed);
      consumed.addFraction(beat);
      return timecode;
    });
  }

  /** In a meter of eighths only where these can be counted in pairs; in one of sixteenths never. */
  areSwingEighthsAllowed(): boolean {
    const { numerator, denominator } = this.timeSignature;
    if (denominator === 8) return numerator === 1 || (numerator % 2 === 0 && numerator % 3 !== 0);
    return denominator < 8;
  }

  /** By how much the second of two swung eighths comes later: they share their quarter as 2 to 1. */
  getSwingEighthDelta(): number {
    return this.getFractionDurationFromValues(1, 24);
  }

  /** Like `addElementTimecodes`, into lists that are emptied first. */
  getElementTimecodes(
    timecodes: number[],
    durations: number[] | undefined,
    linkedDuration: number,
    start: number,
    notesOnly: boolean,
    swing: boolean,
  ): void {
    timecodes.length = 0;
    if (durations) durations.length = 0;
    this.addElementTimecodes(timecodes, durations, linkedDuration, start, notesOnly, swing);
  }

  /**
   * Appends when each note value starts or, with `notesOnly`, when each note is struck, and for how long it sounds.
   * `linkedDuration` is what a tie at the end of the bar adds to its last note.
   */
  addElementTimecodes(
    timecodes: number[],
    durations: number[] | undefined,
    linkedDuration: number,
    start: number,
    notesOnly: boolean,
    swing: boolean,
  ): void {
    // Only a note that has not ended yet can be lengthened, by a tie or by a swung eighth that comes later.
    let isSounding = false;
    const lengthen = (duration: number) => {
      if (durations && isSounding) durations[durations.length - 1]! += duration;
    };
    for (const [noteValue, isTied] of this.walkNoteValues()) {
      const duration = this.getRealDurationAtCursor(noteValue);
      if (!notesOnly || (noteValue.isNote() && !isTied)) {
        const delay = swing ? this.getSwingDelayAtCursor(noteValue) : 0;
        lengthen(delay);
        timecodes.push(start + this.getFractionDuration(this.cursor.barConsumedFraction) + delay);
        durations?.push(duration - delay);
        isSounding = noteValue.isNote();
      } else if (noteValue.isNote()) {
        lengthen(duration);
      } else {
        isSounding = false;
      }
    }
    if (this.isEndingWithATie()) lengthen(linkedDuration);
  }

  /** How long a note that was tied over from the bar before sounds on in this one. */
  getLinkedNoteValuesDuration(swing: boolean): number {
    if (!this.isStartingWithATie()) return 0;
    let sum = 0;
    for (const [noteValue, isTied] of this.walkNoteValues()) {
      if (!noteValue.isNote()) break;
      if (!isTied) return sum + (swing ? this.getSwingDelayAtCursor(noteValue) : 0);
      sum += this.getRealDurationAtCursor(noteValue);
    }
    return sum;
  }

  protected inconsistencyError(): Error {
    return new Error(`Bar is inconsistent: ${this.toString()}`);
  }

  /** Each note value and whether a tie leads to it. The cursor stands in front of it meanwhile. */
  protected *walkNoteValues(): Generator<readonly [noteValue: NoteValue, isTied: boolean], void> {
    let isTied = false;
    for (const item of this.cursor.walk(this.elements, this.timeSignature)) {
      if (item instanceof NoteValue) {
        yield [item, isTied];
        isTied = false;
      } else if (item instanceof Tie) {
        if (isTied) throw this.inconsistencyError();
        isTied = true;
      } else if (this.cursor.tuplet) {
        throw this.inconsistencyError();
      }
    }
  }

  private getRealDurationAtCursor(noteValue: NoteValue): number {
    const { tuplet } = this.cursor;
    if (!tuplet) return this.getNoteValueDuration(noteValue);
    tuplet.setRealNoteValueFraction(noteValue, this.realFraction);
    return this.getFractionDuration(this.realFraction);
  }

  private getSwingDelayAtCursor(noteValue: NoteValue): number {
    const isSwung =
      this.areSwingEighthsAllowed() &&
      !this.cursor.tuplet &&
      !noteValue.isValueSmallerThan(NoteLength.Eighth) &&
      this.cursor.beatConsumedFraction.getReducedDenominator() === 8;
    return isSwung ? this.getSwingEighthDelta() : 0;
  }
}
