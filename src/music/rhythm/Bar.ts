import { Cursor } from "./Cursor";
import type { Edit } from "./editing/edits";
import { insertAtCursor } from "./editing/insertAtCursor";
import { moveCursor } from "./editing/moveCursor";
import { removeBeforeCursor } from "./editing/removeBeforeCursor";
import { Fraction } from "./Fraction";
import { MixedMeterHelper } from "./MixedMeterHelper";
import type { MusicItem } from "./MusicItem";
import { NoteValue } from "./NoteValue";
import { NoteValueType } from "./NoteValueType";
import { readMusicItem } from "./readMusicItem";
import { readTimeSignature } from "./readTimeSignature";
import { RhythmElement } from "./RhythmElement";
import { membersOf, valueOr } from "./storedValues";
import { Tie } from "./Tie";
import { TimedSequence } from "./TimedSequence";
import { TimeSignature } from "./TimeSignature";
import { Tuplet } from "./Tuplet";

/**
 * One bar of rhythm. Its items never take more time than the meter gives; a finished bar is full, with blanks where
 * nothing is written yet.
 */
export class Bar extends TimedSequence {
  /** Printed above a bar whose meter differs from that of the bar before. */
  mixedMeterHelper: MixedMeterHelper | undefined;
  displayTimeSignature: boolean;

  constructor(
    timeSignature = TimeSignature.TS_4_4,
    tempo = 60,
    displayTimeSignature = false,
    mixedMeterHelper?: MixedMeterHelper,
  ) {
    super(timeSignature, tempo);
    this.displayTimeSignature = displayTimeSignature;
    this.mixedMeterHelper = mixedMeterHelper;
  }

  static fromJSON(text: string, timeSignature?: TimeSignature): Bar {
    return Bar.fromJSONObject(JSON.parse(text), timeSignature);
  }

  /**
   * Throws unless the bar is finished or has no items at all. A bar whose meter is not a shared one, such as that of a
   * polyrhythm, is read with the meter given by the caller.
   */
  static fromJSONObject(object: unknown, timeSignature?: TimeSignature): Bar {
    const stored = membersOf(object);
    const bar = new Bar(
      timeSignature ?? ("timeSignature" in stored ? readTimeSignature(stored.timeSignature) : undefined),
      valueOr(stored.tempo, 60),
      valueOr(stored.displayTimeSignature, false),
      stored.mixedMeterHelper ? MixedMeterHelper.fromJSONObject(stored.mixedMeterHelper) : undefined,
    );
    for (const element of Array.isArray(stored.elements) ? stored.elements : []) {
      const item = readMusicItem(element);
      if (!item) throw new Error(`Invalid music item: ${JSON.stringify(element)}`);
      bar.add(item);
    }
    if (bar.elements.length > 0 && !bar.isFinished()) throw bar.inconsistencyError();
    return bar;
  }

  setMixedMeterHelper(mixedMeterHelper: MixedMeterHelper | undefined): void {
    this.mixedMeterHelper = mixedMeterHelper;
  }

  setDisplayTimeSignature(displayTimeSignature: boolean): void {
    this.displayTimeSignature = displayTimeSignature;
  }

  /** Fails, and changes nothing, when the meter is too short for what the bar holds. */
  setTimeSignature(timeSignature: TimeSignature): void {
    this.change(timeSignature, this.items);
  }

  clear(): void {
    this.items = [];
  }

  /** One blank for each beat. */
  clearAndFillWithBlanks(): void {
    this.items = this.timeSignature.beats.map((beat) => NoteValue.get(beat, NoteValueType.Blank));
  }

  hasRoomFor(item: MusicItem | RhythmElement): boolean {
    return !isOverfull([...this.items, ...itemsOf(item)], this.timeSignature);
  }

  /** Fails, and changes nothing, when there is not enough room. */
  add(item: MusicItem | RhythmElement): void {
    this.setElements([...this.items, ...itemsOf(item)]);
  }

  /** Writes other items in place of all that the bar holds. Fails, and changes nothing, when they take too much time. */
  setElements(items: readonly MusicItem[]): void {
    this.change(this.timeSignature, [...items]);
  }

  /** Everything but the items, for which the meter must not be too short. */
  configureFromModel(bar: Bar): void {
    this.setTimeSignature(bar.timeSignature);
    this.mixedMeterHelper = bar.mixedMeterHelper;
    this.tempo = bar.tempo;
    this.displayTimeSignature = bar.displayTimeSignature;
  }

  clone(): Bar {
    const bar = new Bar();
    this.cloneInto(bar);
    return bar;
  }

  cloneInto(target: Bar): void {
    target.change(this.timeSignature, this.items);
    target.configureFromModel(this);
  }

  /** Whether the same rhythm is written; the tempo may differ. */
  equals(other: unknown): boolean {
    return other instanceof Bar && this.timeSignature.equals(other.timeSignature) && this.hasSameElements(other);
  }

  toString(): string {
    const timeSignature = this.timeSignature.toString();
    return `[${this.displayTimeSignature ? timeSignature : `(${timeSignature})`}, ${this.tempo}, [${this.elements.join(",")}]]`;
  }

  toJSON() {
    const { timeSignature, mixedMeterHelper, tempo, displayTimeSignature, elements } = this;
    return { timeSignature, mixedMeterHelper, tempo, displayTimeSignature, elements };
  }

  /** Makes the first note continue the bar before. */
  addStartingTie(): void {
    if (!this.isStartingWithATie()) this.items = [Tie.INSTANCE, ...this.items];
  }

  removeStartingTie(): void {
    const tieIndex = this.getStartingTieIndex();
    this.items = this.items.filter((_, index) => index !== tieIndex);
  }

  /** Makes the last note go on in the next bar. */
  addEndingTie(): void {
    if (!this.isEndingWithATie()) this.items = [...this.items, Tie.INSTANCE];
  }

  removeEndingTie(): void {
    if (this.isEndingWithATie()) this.items = this.items.slice(0, -1);
  }

  isOnlyBlanksOrEmpty(): boolean {
    return this.elements.every((item) => item instanceof NoteValue && item.isBlank());
  }

  getNumberOfTypedNoteValues(type: NoteValueType): number {
    return this.elements.filter((item) => item instanceof NoteValue && item.type === type).length;
  }

  /** The notes that are struck. One that a tie leads to only sounds on. */
  getNumberOfNonSilentNoteValues(): number {
    let count = 0;
    for (const [noteValue, isTied] of this.walkNoteValues()) if (noteValue.isNote() && !isTied) count++;
    return count;
  }

  /** Counts the note values that start in a beat. */
  getNumberOfNoteValuesForBeat(beat: number): number {
    let count = 0;
    for (const _ of this.walkNoteValues()) if (this.cursor.completedBeats === beat - 1) count++;
    return count;
  }

  /** Counts the note values that start in a beat or last into it. */
  getNumberOfNoteValuesIncludingStillExistingForBeat(beat: number): number {
    if (beat < 1 || beat > this.timeSignature.getNumberOfBeats()) return 0;
    return this.getNumberOfNoteValuesForBeat(beat) + (this.isThereANoteValueStartingAt(beat) ? 0 : 1);
  }

  /** The sum over all beats: what lasts through several of them counts in each. */
  getNumberOfNoteValuesIncludingStillExisting(): number {
    return this.timeSignature.beats.reduce(
      (sum, _, i) => sum + this.getNumberOfNoteValuesIncludingStillExistingForBeat(i + 1),
      0,
    );
  }

  isThereANoteValueStartingAt(beat: number): boolean {
    for (const _ of this.walkNoteValues()) {
      if (this.cursor.completedBeats === beat - 1) return this.cursor.beatConsumedFraction.isEqualTo(0, 1);
    }
    return false;
  }

  /** Whether a note value ends exactly where a beat does. */
  isThereANoteValueEndingAt(beat: number): boolean {
    const { cursor } = this;
    cursor.reset();
    return this.elements.some((item) => {
      cursor.moveForward(item);
      // Where a beat ends, the cursor stands at the start of the next one.
      return item instanceof NoteValue && cursor.completedBeats === beat && cursor.beatConsumedFraction.isEqualTo(0, 1);
    });
  }

  /** Moves a cursor by one note value and tells whether there was a way to go. */
  moveCursor(cursor: Cursor, direction: "left" | "right"): boolean {
    return moveCursor(this, cursor, direction);
  }

  /**
   * Writes an item over what follows a cursor and moves the cursor behind it, or into it when it is a tuplet. When the
   * item does not fit, the answer is false, and bar and cursor stay as they are.
   */
  addElementAtCursor(cursor: Cursor, item: MusicItem): boolean {
    const edit = insertAtCursor(this, cursor, item);
    if (edit) this.applyEdit(edit, cursor);
    return edit !== undefined;
  }

  /** Leaves a blank where a note value was, and blanks where a whole tuplet was. Returns what was taken out. */
  removeElementBeforeCursor(cursor: Cursor): MusicItem | undefined {
    const edit = removeBeforeCursor(this, cursor);
    if (edit) this.applyEdit(edit, cursor);
    return edit?.removed;
  }

  private applyEdit(edit: Edit, cursor: Cursor): void {
    this.setElements(edit.elements);
    Cursor.clone(edit.cursor, cursor);
  }

  private change(timeSignature: TimeSignature, items: readonly MusicItem[]): void {
    const before = { timeSignature: this.timeSignature, items: this.items };
    this.cursor.reset(timeSignature);
    this.items = items;
    if (!isOverfull(items, timeSignature)) return;
    const error = this.inconsistencyError();
    this.cursor.reset(before.timeSignature);
    this.items = before.items;
    throw error;
  }

  /** Whether the bar is full, with all tuplets filled exactly. Two ties in a row and a tuplet within a tuplet throw. */
  private isFinished(): boolean {
    const { cursor } = this;
    for (const [{ fraction }] of this.walkNoteValues()) {
      if (cursor.tuplet && fraction.isGreaterThanFraction(cursor.tupletRemainingFraction)) return false;
    }
    return !cursor.tuplet && cursor.barRemainingFraction.isEqualTo(0, 1);
  }
}

const itemsOf = (item: MusicItem | RhythmElement) => (item instanceof RhythmElement ? item.elements : [item]);

function isOverfull(items: readonly MusicItem[], timeSignature: TimeSignature): boolean {
  const end = new Cursor(timeSignature);
  const tupletLength = new Fraction();
  return items.some((item) => {
    // A tuplet needs its whole room at once, whatever is written in it so far.
    if (item instanceof Tuplet) {
      item.setRealTotalTupletFraction(tupletLength);
      if (tupletLength.isGreaterThanFraction(end.barRemainingFraction)) return true;
    }
    end.moveForward(item);
    return end.remainingFraction.isGreaterThan(0, 1);
  });
}
