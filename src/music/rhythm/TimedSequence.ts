import { Cursor } from "./Cursor";
import { Fraction } from "./Fraction";
import { MusicItemSequence } from "./MusicItemSequence";
import { NoteLength } from "./NoteLength";
import { NoteValue } from "./NoteValue";
import { NoteValueType } from "./NoteValueType";
import { Tie } from "./Tie";
import type { TimeSignature } from "./TimeSignature";

const nanosPerMinute = 60e9;

/** A note value with its place in time. */
export interface TimedNote {
  readonly onsetNanos: number;
  /** A struck note sounds on through all that is tied to it. */
  readonly durationNanos: number;
  /** Nobody strikes a rest, a blank or a note that a tie leads to. */
  readonly isStruck: boolean;
}

/** Two lists that belong together: when elements begin, and how long each of them lasts. */
export interface ElementTimecodes {
  readonly timecodes: readonly number[];
  readonly durations: readonly number[];
}

export interface NoteTiming {
  /** When the first bar begins. */
  readonly startNanos?: number;
  /** Where the meter allows it. */
  readonly swing?: boolean;
  /** For how long a tie at the end of the last bar lets its note sound on. */
  readonly tieExtensionNanos?: number;
}

/** The times of all note values or, with `notesOnly`, of the notes that are struck. */
export function listTimecodes(notes: readonly TimedNote[], notesOnly = false): ElementTimecodes {
  const listed = notes.filter(({ isStruck }) => isStruck || !notesOnly);
  return {
    timecodes: listed.map(({ onsetNanos }) => onsetNanos),
    durations: listed.map(({ durationNanos }) => durationNanos),
  };
}

/** Music items in a meter and at a tempo: where the beats are and when the notes sound. All times are nanoseconds. */
export abstract class TimedSequence extends MusicItemSequence {
  /** Beats a minute: dotted beats in a compound meter, otherwise notes of its denominator. May be a fraction. */
  tempo: number;
  /** Holds the meter. Reused by every walk, since staves are walked at each redraw. */
  protected readonly cursor: Cursor;
  private readonly realFraction = new Fraction();

  constructor(timeSignature: TimeSignature, tempo: number) {
    super();
    this.tempo = tempo;
    this.cursor = new Cursor(timeSignature);
  }

  /**
   * All note values of one voice, whose bars follow each other. A note that was tied over to them from before can be
   * given as `sounding`, and is lengthened.
   */
  static listNotes(
    bars: readonly TimedSequence[],
    { startNanos = 0, swing = false, tieExtensionNanos = 0 }: NoteTiming = {},
    sounding?: { durationNanos: number },
  ): TimedNote[] {
    const notes: TimedNote[] = [];
    const lengthen = (nanos: number) => {
      if (sounding) sounding.durationNanos += nanos;
    };
    let barNanos = startNanos;
    for (const bar of bars) {
      for (const [noteValue, isTied] of bar.walkNoteValues()) {
        const lengthNanos = bar.getRealDurationAtCursor(noteValue);
        const delayNanos = swing ? bar.getSwingDelayAtCursor(noteValue) : 0;
        const onsetNanos = barNanos + bar.getFractionDuration(bar.cursor.barConsumedFraction) + delayNanos;
        const isStruck = noteValue.isNote() && !isTied;
        const note = { onsetNanos, durationNanos: lengthNanos - delayNanos, isStruck };
        notes.push(note);
        if (isStruck) {
          // A swung eighth comes later, and the note before it lasts as much longer.
          lengthen(delayNanos);
          sounding = note;
        } else if (noteValue.isNote()) {
          lengthen(lengthNanos);
        } else {
          sounding = undefined;
        }
      }
      if (!bar.isEndingWithATie()) sounding = undefined;
      barNanos += bar.getDuration();
    }
    lengthen(tieExtensionNanos);
    return notes;
  }

  /** For how long a note that is tied over to the first of these bars sounds on in them. */
  static getLinkedNoteValuesDuration(bars: readonly TimedSequence[], timing?: NoteTiming): number {
    const tiedNote = { durationNanos: 0 };
    TimedSequence.listNotes(bars, timing, tiedNote);
    return tiedNote.durationNanos;
  }

  get timeSignature(): TimeSignature {
    return this.cursor.timeSignature;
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

  /** The times of this sequence alone. With `notesOnly`, rests and tied notes are left out. */
  getElementTimecodes({ notesOnly, ...timing }: NoteTiming & { readonly notesOnly?: boolean } = {}): ElementTimecodes {
    return listTimecodes(TimedSequence.listNotes([this], timing), notesOnly);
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

  protected inconsistencyError(): Error {
    return new Error(`Bar is inconsistent: ${this.toString()}`);
  }

  /** Each note value and whether a tie leads to it. The cursor stands in front of it meanwhile. */
  protected *walkNoteValues(): Generator<readonly [noteValue: NoteValue, isTied: boolean], void> {
    let isTied = false;
    for (const item of this.cursor.walk(this.elements)) {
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

  protected getRealDurationAtCursor(noteValue: NoteValue): number {
    const { tuplet } = this.cursor;
    if (!tuplet) return this.getNoteValueDuration(noteValue);
    tuplet.setRealNoteValueFraction(noteValue, this.realFraction);
    return this.getFractionDuration(this.realFraction);
  }

  protected getSwingDelayAtCursor(noteValue: NoteValue): number {
    const isSwung =
      this.areSwingEighthsAllowed() &&
      !this.cursor.tuplet &&
      !noteValue.isValueSmallerThan(NoteLength.Eighth) &&
      this.cursor.beatConsumedFraction.getReducedDenominator() === 8;
    return isSwung ? this.getSwingEighthDelta() : 0;
  }
}
