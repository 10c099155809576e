import { Bar } from "../rhythm/Bar";
import type { NoteValueType } from "../rhythm/NoteValueType";
import { type ElementTimecodes, listTimecodes, type TimedNote } from "../rhythm/TimedSequence";
import type { TimeSignature } from "../rhythm/TimeSignature";

/** Onsets and durations this close are heard as one. */
const sameTimeNanos = 1000;

/** The notes of a staff that are asked for, and how they are timed. */
export interface VoiceTiming {
  /** The upper one is 0. */
  readonly voice?: number;
  /** When the staff begins. */
  readonly startNanos?: number;
  readonly swing?: boolean;
}

/**
 * The bars of one voice, or of two voices on two staves. With two, the bars of both alternate: the first of the upper
 * staff, the first of the lower one, the second of the upper one and so on. All times are nanoseconds.
 */
export class Staff {
  private readonly isTwoStaves: boolean;
  private displayPercussionClef = true;
  private displayBarLineAtEnd = true;
  private displayEndBarLine = false;
  private displayFalloutNote = false;
  private cautionaryTimeSignature: TimeSignature | undefined;
  private bars: Bar[] = [];

  constructor(isTwoStaffSystem = false) {
    this.isTwoStaves = isTwoStaffSystem;
  }

  /** Whether both staves sound with the same onsets and, where asked for, with the same durations. */
  static areSoundingTheSame(
    a: Staff,
    b: Staff,
    compareDurations: boolean,
    compareLowerDurations: boolean,
    swing: boolean,
  ): boolean {
    return [compareDurations, compareLowerDurations].every((withDurations, voice) => {
      if (voice === 1 && !a.isTwoStaves) return true;
      const listen = (staff: Staff) => staff.listNotes({ voice, swing }).filter(({ isStruck }) => isStruck);
      const [notes, others] = [listen(a), listen(b)];
      return (
        notes.length === others.length &&
        notes.every(({ onsetNanos, durationNanos }, i) => {
          const other = others[i]!;
          return (
            isSameTime(onsetNanos, other.onsetNanos) &&
            (!withDurations || isSameTime(durationNanos, other.durationNanos))
          );
        })
      );
    });
  }

  isTwoStaffSystem(): boolean {
    return this.isTwoStaves;
  }

  isPercussionClefDisplayed(): boolean {
    return this.displayPercussionClef;
  }

  setDisplayPercussionClef(display: boolean): void {
    this.displayPercussionClef = display;
  }

  // A staff is closed in one way only: by the meter of the staff that follows, else by the fallout note, else by the
  // double bar line, else by a plain one.

  getCautionaryTimeSignature(): TimeSignature | undefined {
    return this.cautionaryTimeSignature;
  }

  /** The meter of the staff that follows, announced at the end of this one. */
  setCautionaryTimeSignature(timeSignature: TimeSignature | undefined): void {
    this.cautionaryTimeSignature = timeSignature;
  }

  isFalloutNoteDisplayed(): boolean {
    return this.displayFalloutNote && !this.cautionaryTimeSignature;
  }

  /** The fallout note stands behind the last bar line, on the downbeat on which the rhythm ends. */
  setDisplayFalloutNote(display: boolean): void {
    this.displayFalloutNote = display;
  }

  isEndBarLineDisplayed(): boolean {
    return this.displayEndBarLine && !this.isFalloutNoteDisplayed() && !this.cautionaryTimeSignature;
  }

  setDisplayEndBarLine(display: boolean): void {
    this.displayEndBarLine = display;
  }

  isBarLineAtEndDisplayed(): boolean {
    return (
      this.displayBarLineAtEnd &&
      !this.isEndBarLineDisplayed() &&
      !this.isFalloutNoteDisplayed() &&
      !this.cautionaryTimeSignature
    );
  }

  setDisplayBarLineAtEnd(display: boolean): void {
    this.displayBarLineAtEnd = display;
  }

  getBars(): Bar[] {
    return this.bars;
  }

  setBars(bars: Bar[]): void {
    this.bars = bars;
  }

  addBar(bar: Bar): void {
    this.bars.push(bar);
  }

  /** Staves and their bars are counted from 0. */
  getBar(staffIndex: number, barIndex: number): Bar {
    return this.bars[this.isTwoStaves ? 2 * barIndex + staffIndex : barIndex]!;
  }

  getBarsOfStaff(staffIndex: number): Bar[] {
    return this.isTwoStaves ? this.bars.filter((_, i) => i % 2 === staffIndex) : this.bars;
  }

  getLastBarOfStaff(staffIndex: number): Bar | undefined {
    return this.getBarsOfStaff(staffIndex).at(-1);
  }

  getLastBar(): Bar | undefined {
    return this.bars.at(-1);
  }

  /** As one staff counts them. */
  getNumberOfBars(): number {
    return this.isTwoStaves ? Math.floor(this.bars.length / 2) : this.bars.length;
  }

  getDuration(): number {
    const duration = this.getBarsOfStaff(0).reduce((sum, bar) => sum + bar.getDuration(), 0);
    return this.isFalloutNoteDisplayed() ? duration + this.getFalloutNoteDuration() : duration;
  }

  getFalloutNoteDuration(): number {
    return this.getLastBar()?.getFalloutNoteDuration() ?? 0;
  }

  /** Bar by bar, the staff with more of them counts. */
  getMaxNumberOfNoteValuesPerStaff(): number {
    return this.sumOverBars((bars) => Math.max(...bars.map((bar) => bar.getNumberOfNoteValues())));
  }

  /** Bar by bar, the staff with fewer of them counts. */
  getMinNumberOfNonSilentNoteValuesPerStaff(): number {
    return this.sumOverBars((bars) => Math.min(...bars.map((bar) => bar.getNumberOfNonSilentNoteValues())));
  }

  getNumberOfTypedNoteValues(type: NoteValueType): number {
    return this.bars.reduce((sum, bar) => sum + bar.getNumberOfTypedNoteValues(type), 0);
  }

  /** All note values of a voice, the fallout note among them. */
  listNotes({ voice = 0, startNanos = 0, swing }: VoiceTiming = {}): TimedNote[] {
    const bars = this.getBarsOfStaff(voice);
    const lastBar = bars.at(-1);
    if (!lastBar || !this.isFalloutNoteDisplayed()) return Bar.listNotes(bars, { startNanos, swing });
    const durationNanos = lastBar.getFalloutNoteDuration();
    const notes = Bar.listNotes(bars, { startNanos, swing, tieExtensionNanos: durationNanos });
    const onsetNanos = bars.reduce((barNanos, bar) => barNanos + bar.getDuration(), startNanos);
    notes.push({ onsetNanos, durationNanos, isStruck: !lastBar.isEndingWithATie() });
    return notes;
  }

  /** The times of a voice's note values, the fallout note among them, or only of the notes that are struck. */
  getElementTimecodes({ notesOnly, ...timing }: VoiceTiming & { readonly notesOnly?: boolean } = {}): ElementTimecodes {
    return listTimecodes(this.listNotes(timing), notesOnly);
  }

  /** Becomes an empty copy of a staff, for an answer to be written on. */
  configureFromModelAndFillWithBlanks(model: Staff): void {
    if (this.isTwoStaves !== model.isTwoStaves) throw new Error("Illegal argument exception");
    this.displayPercussionClef = model.displayPercussionClef;
    this.displayBarLineAtEnd = model.displayBarLineAtEnd;
    this.displayEndBarLine = model.displayEndBarLine;
    this.displayFalloutNote = model.displayFalloutNote;
    this.cautionaryTimeSignature = model.cautionaryTimeSignature;
    this.bars.length = Math.min(this.bars.length, model.bars.length);
    for (const [index, modelBar] of model.bars.entries()) {
      const bar = (this.bars[index] ??= new Bar());
      bar.clear();
      bar.configureFromModel(modelBar);
      bar.clearAndFillWithBlanks();
    }
  }

  isOnlyBlanksOrEmpty(): boolean {
    return this.bars.every((bar) => bar.isOnlyBlanksOrEmpty());
  }

  /** Whether the same rhythm is written, however it is displayed. */
  equals(other: unknown): boolean {
    return (
      other instanceof Staff &&
      this.bars.length === other.bars.length &&
      this.bars.every((bar, i) => bar.equals(other.bars[i]))
    );
  }

  toString(): string {
    return this.bars.join(",");
  }

  private sumOverBars(count: (simultaneousBars: readonly Bar[]) => number): number {
    const staves = this.isTwoStaves ? [0, 1] : [0];
    let sum = 0;
    for (let barIndex = 0; barIndex < this.getNumberOfBars(); barIndex++) {
      sum += count(staves.map((staffIndex) => this.getBar(staffIndex, barIndex)));
    }
    return sum;
  }
}

const isSameTime = (one: number, other: number) => Math.abs(one - other) <= sameTimeNanos;
