import type { Bar } from "../rhythm/Bar";
import { Cursor } from "../rhythm/Cursor";
import { splitAtCursor } from "../rhythm/editing/edits";
import { copyOf } from "../rhythm/editing/places";
import { Fraction } from "../rhythm/Fraction";
import type { MusicItem } from "../rhythm/MusicItem";
import { NoteValue } from "../rhythm/NoteValue";
import { NoteValueType } from "../rhythm/NoteValueType";
import { Tie } from "../rhythm/Tie";
import type { Tuplet } from "../rhythm/Tuplet";
import type { PositionedStaff } from "../staff/PositionedStaff";

/**
 * Writes rhythms on a staff, at a cursor. What cannot be written leaves staff and cursor as they were. A tie over a bar
 * line stands at the end of one bar and at the start of the next, and never loses one half alone.
 */
export class StaffEditor {
  readonly staff: PositionedStaff;
  readonly cursor: Cursor;
  /** Where the cursor is. Staves and bars are counted from 0. */
  staffIndex = 0;
  barIndex = 0;

  /** Begins at the start of the staff, or where the editor of another staff has got to. */
  constructor(staff: PositionedStaff, previous?: StaffEditor) {
    this.staff = staff;
    this.cursor = new Cursor(staff.getBar(0, 0).timeSignature);
    if (!previous || previous.barIndex >= staff.getNumberOfBars()) return;
    Cursor.clone(previous.cursor, this.cursor);
    this.staffIndex = previous.staffIndex;
    this.barIndex = previous.barIndex;
  }

  /** The screen may have taken away bars at the end since the last edit, or given them another meter. */
  keepInStaff(): void {
    if (this.barIndex >= this.staff.getNumberOfBars()) this.moveToEnd();
    else if (!this.cursor.timeSignature.equals(this.bar.timeSignature)) this.cursor.reset(this.bar.timeSignature);
  }

  getCursorX(): number {
    return this.staff.getCursorXPosition(this.cursor, this.staffIndex, this.barIndex);
  }

  isAtBeginningOfStaff(): boolean {
    return this.barIndex === 0 && this.hasNothingBefore();
  }

  isAtEndOfStaff(): boolean {
    return !this.getBar(1) && this.isAtEndOfBar();
  }

  /** What is written before the cursor in its bar or, at a bar line, in the bar that ends there. */
  getItemsBehind(): readonly MusicItem[] {
    const endedBar = this.hasNothingBefore() ? this.getBar(-1) : undefined;
    return endedBar ? endedBar.elements : splitAtCursor(this.bar, this.cursor)[0];
  }

  moveTo(x: number, y: number): void {
    const place = this.staff.positionCursor(this.cursor, x, y);
    this.staffIndex = place.cursorStaffIndex;
    this.barIndex = place.cursorBarIndex;
  }

  moveToBeginning(): void {
    this.barIndex = 0;
    this.cursor.reset(this.bar.timeSignature);
  }

  moveToEnd(): void {
    this.moveToEndOfBar(this.staff.getNumberOfBars() - 1);
  }

  /** To the place where the writing goes on, and from which it can be erased. */
  moveBehindLastItem(): void {
    this.moveToEnd();
    while (isBlank(this.getItemsBehind().at(-1))) this.moveLeft();
  }

  moveLeft(): void {
    if (this.isAtStartOfBar() && this.barIndex > 0) this.moveToEndOfBar(this.barIndex - 1);
    this.bar.moveCursor(this.cursor, "left");
  }

  moveRight(): void {
    this.crossBarLine();
    this.bar.moveCursor(this.cursor, "right");
  }

  /** To the same moment of the other voice, or to the start of the note value that sounds then. */
  moveToStaff(staffIndex: number): void {
    if (staffIndex === this.staffIndex) return;
    this.staffIndex = staffIndex;
    const moment = Fraction.clone(this.cursor.barConsumedFraction);
    this.cursor.reset(this.bar.timeSignature);
    const isBefore = () => this.cursor.barConsumedFraction.isLessThanFraction(moment);
    while (isBefore() && this.bar.moveCursor(this.cursor, "right"));
    if (this.cursor.barConsumedFraction.isGreaterThanFraction(moment)) this.bar.moveCursor(this.cursor, "left");
  }

  addNoteValue(noteValue: NoteValue): boolean {
    return this.tryToEdit(() => {
      this.crossBarLine();
      return this.write(noteValue);
    });
  }

  /** A tuplet together with its first note or rest. */
  addTuplet(tuplet: Tuplet, beginsWithRest: boolean): boolean {
    const { noteValue } = tuplet;
    const first = beginsWithRest ? NoteValue.get(noteValue.fraction, NoteValueType.Rest) : noteValue;
    return this.tryToEdit(() => {
      this.crossBarLine();
      return this.write(tuplet) && this.write(first);
    });
  }

  /** Refused where there is one already. */
  addTie(): boolean {
    return this.tryToEdit(() => {
      if (this.isAtStartOfBar()) this.getBar(-1)?.addEndingTie();
      else if (this.isAtEndOfBar() && this.getBar(1)) this.bar.addEndingTie();
      this.crossBarLine();
      return this.write(Tie.INSTANCE);
    });
  }

  /** Takes away the tie for which `addTie` was refused. Erasing would take the tuplet that may stand behind it. */
  removeTie(): void {
    this.crossBarLine();
    const [behind, ahead] = splitAtCursor(this.bar, this.cursor);
    const tieIndex = behind.findLastIndex((item) => item instanceof Tie);
    this.bar.setElements([...behind, ...ahead].filter((_, index) => index !== tieIndex));
    if (this.isAtStartOfBar()) this.getBar(-1)?.removeEndingTie();
  }

  /**
   * Gives the note or rest before the cursor one dot (2) or two dots (3), or none when it has just as many. Absent when
   * there is no note or rest.
   */
  toggleDots(dotted: 2 | 3): boolean | undefined {
    let changed: NoteValue | undefined;
    const isDone = this.tryToEdit(() => {
      this.crossBarLine();
      const [behind] = splitAtCursor(this.bar, this.cursor);
      const old = behind.findLast((item) => !(item instanceof Tie));
      if (!(old instanceof NoteValue) || old.isBlank()) return false;
      const { value, type } = old;
      changed = new NoteValue(value, old.dotted === dotted ? 1 : dotted, type);
      // Written over, not erased first: its blank would join one before it, and the cursor go to the start of both.
      this.bar.moveCursor(this.cursor, "left");
      return this.write(NoteValue.get(changed.fraction, type));
    });
    return changed && isDone;
  }

  /** Takes out what stands before the cursor. */
  erase(): MusicItem | undefined {
    this.crossBarLineBackwards();
    const removed = this.bar.removeElementBeforeCursor(this.cursor);
    if (!removed) return undefined;
    if (removed instanceof Tie && this.isAtStartOfBar()) this.getBar(-1)?.removeEndingTie();
    if (!this.bar.isEndingWithATie()) this.getBar(1)?.removeStartingTie();
    this.crossBarLineBackwards();
    return removed;
  }

  /** Takes away all bars behind the bar line that the cursor stands at, when nothing is written in them. */
  removeEmptyBars(): boolean {
    const barsLeft = this.isAtEndOfBar() ? this.barIndex + 1 : this.hasNothingBefore() ? this.barIndex : 0;
    const bars = this.staff.getBars();
    const bothStaves = barsLeft * (this.staff.isTwoStaffSystem() ? 2 : 1);
    const removed = bars.slice(bothStaves);
    if (barsLeft === 0 || removed.length === 0 || !removed.every((bar) => bar.isOnlyBlanksOrEmpty())) return false;
    bars.length = bothStaves;
    this.moveToEndOfBar(barsLeft - 1);
    return true;
  }

  private get bar(): Bar {
    return this.getBar(0)!;
  }

  /** A bar of the staff that the cursor is on, counted from the cursor's bar. */
  private getBar(distance: number): Bar | undefined {
    const index = this.barIndex + distance;
    return index >= 0 && index < this.staff.getNumberOfBars() ? this.staff.getBar(this.staffIndex, index) : undefined;
  }

  private isAtStartOfBar(): boolean {
    return this.cursor.barConsumedFraction.isEqualTo(0, 1);
  }

  private isAtEndOfBar(): boolean {
    return this.cursor.barRemainingFraction.isEqualTo(0, 1);
  }

  /** Whether there is nothing to erase in the cursor's bar: a tie at its start or the marker of a tuplet would be. */
  private hasNothingBefore(): boolean {
    return this.isAtStartOfBar() && !this.cursor.tuplet && !this.bar.isStartingWithATie();
  }

  private moveToEndOfBar(barIndex: number): void {
    this.barIndex = barIndex;
    this.cursor.reset(this.bar.timeSignature);
    for (const item of this.bar.elements) this.cursor.moveForward(item);
  }

  /** The end of a bar and the start of the next are one place. Items are written from the start. */
  private crossBarLine(): void {
    const next = this.getBar(1);
    if (!next || !this.isAtEndOfBar()) return;
    this.barIndex++;
    this.cursor.reset(next.timeSignature);
  }

  private crossBarLineBackwards(): void {
    if (this.barIndex > 0 && this.hasNothingBefore()) this.moveToEndOfBar(this.barIndex - 1);
  }

  private write(item: MusicItem): boolean {
    return this.bar.addElementAtCursor(this.cursor, item);
  }

  private tryToEdit(edit: () => boolean): boolean {
    const { staffIndex, barIndex } = this;
    const cursor = copyOf(this.cursor);
    const elements = this.staff.getBars().map((bar) => bar.elements);
    if (edit()) {
      this.mendTies();
      this.crossBarLine();
      return true;
    }
    this.staffIndex = staffIndex;
    this.barIndex = barIndex;
    Cursor.clone(cursor, this.cursor);
    for (const [i, bar] of this.staff.getBars().entries()) bar.setElements(elements[i]!);
    return false;
  }

  private mendTies(): void {
    if (!this.bar.isEndingWithATie()) this.getBar(1)?.removeStartingTie();
    if (this.getBar(-1)?.isEndingWithATie()) this.bar.addStartingTie();
  }
}

const isBlank = (item: MusicItem | undefined) => item instanceof NoteValue && item.isBlank();
