import { clamp } from "../../core/utils/numbers";
import { Cursor } from "../rhythm/Cursor";
import { NoteValue } from "../rhythm/NoteValue";
import { BeatData } from "./BeatData";
import { Staff } from "./Staff";

/** A place on the canvas, in its pixels. */
class Point {
  x = 0;
  y = 0;

  set(x: number, y: number): void {
    this.x = x;
    this.y = y;
  }
}

/**
 * A staff that knows where on the canvas it was drawn. The renderer writes the places; cursors, clicks and the marks of
 * the drills read them. Whoever changes the bars calls `done` and has the staff drawn again.
 */
export class PositionedStaff extends Staff {
  /** Called when a zoom had it drawn again. In other pixels the notes of a crowded staff may lie elsewhere. */
  onRenderedAgain: (() => void) | undefined;
  private beatData: BeatData[] | undefined;
  /** The middle of each head or rest on the line of its staff, the fallout note last. */
  private readonly noteValuePositions: readonly [Point[], Point[]] = [[], []];
  /** The same for the notes that are struck. */
  private readonly nonSilentNoteValuePositions: readonly [Point[], Point[]] = [[], []];
  /** Where the pointer finds each note value. A rest that fills its bar is printed later than it begins. */
  private readonly printedXs: (readonly number[])[] = [[], []];
  private vZero = 0;
  private vZero2ndStaff = 0;
  private yStart2ndStaff = 0;
  private xStart = 0;
  private xEnd = 0;
  private xEndExcludingFalloutNote = 0;
  private noteIdealLeftMargin = 0;

  /** Makes room for the places of all beats and note values. */
  done(): void {
    this.initBeatData();
    this.initNoteValuePositions();
  }

  initBeatData(): void {
    const beatData = (this.beatData ??= []);
    let count = 0;
    const addBeat = (duration: number) => {
      const beat = (beatData[count] ??= new BeatData(0));
      beat.reset(++count);
      beat.duration = duration;
    };
    for (const bar of this.getBarsOfStaff(0)) {
      for (const beat of bar.timeSignature.beats) addBeat(bar.getFractionDuration(beat));
    }
    if (count > 0 && this.isFalloutNoteDisplayed()) addBeat(this.getFalloutNoteDuration());
    beatData.length = count;
  }

  initNoteValuePositions(): void {
    for (const staffIndex of [0, 1] as const) {
      const bars = staffIndex === 0 || this.isTwoStaffSystem() ? this.getBarsOfStaff(staffIndex) : [];
      const falloutNotes = bars.length > 0 && this.isFalloutNoteDisplayed() ? 1 : 0;
      resetPoints(
        this.noteValuePositions[staffIndex],
        bars.reduce((sum, bar) => sum + bar.getNumberOfNoteValues(), falloutNotes),
      );
      resetPoints(
        this.nonSilentNoteValuePositions[staffIndex],
        bars.reduce((sum, bar) => sum + bar.getNumberOfNonSilentNoteValues(), falloutNotes),
      );
    }
  }

  /** Absent before the first `done`. */
  getBeatData(): BeatData[] | undefined {
    return this.beatData;
  }

  /** Beats are counted from 1, here through the whole staff. */
  getBeatDataForBeat(beat: number): BeatData | undefined {
    return this.beatData?.[beat - 1];
  }

  getBeatDataForBarAndBeat(barIndex: number, beat: number): BeatData | undefined {
    const barsBefore = this.getBarsOfStaff(0).slice(0, barIndex);
    return this.getBeatDataForBeat(barsBefore.reduce((sum, bar) => sum + bar.timeSignature.beats.length, beat));
  }

  /** Says when the staff starts to be played. */
  setBeatDataTimecodes(start: number): void {
    let timecode = start;
    for (const beat of this.beatData ?? []) {
      beat.timecode = timecode;
      timecode += beat.duration;
    }
  }

  getNoteValuePositions(staffIndex: number): Point[] {
    return this.noteValuePositions[this.isTwoStaffSystem() && staffIndex > 0 ? 1 : 0];
  }

  getNonSilentNoteValuePositions(staffIndex: number): Point[] {
    return this.nonSilentNoteValuePositions[this.isTwoStaffSystem() && staffIndex > 0 ? 1 : 0];
  }

  setPrintedXs(staffIndex: number, xs: readonly number[]): void {
    this.printedXs[staffIndex] = xs;
  }

  /** The lines of the staves, the height at which the lower staff begins, and the ends of the music. */
  setPositionVariables(
    vZero: number,
    vZero2ndStaff: number,
    yStart2ndStaff: number,
    xStart: number,
    xEnd: number,
    xEndExcludingFalloutNote: number,
  ): void {
    this.vZero = vZero;
    this.vZero2ndStaff = vZero2ndStaff;
    this.yStart2ndStaff = yStart2ndStaff;
    this.xStart = xStart;
    this.xEnd = xEnd;
    this.xEndExcludingFalloutNote = xEndExcludingFalloutNote;
  }

  /** Sets how far left of the middle of a head the input cursor stands, where there is room. */
  setNoteIdealLeftMargin(pixels: number): void {
    this.noteIdealLeftMargin = pixels;
  }

  getVZero(): number {
    return this.vZero;
  }

  getVZero2ndStaff(): number {
    return this.vZero2ndStaff;
  }

  /**
   * The place of a moment: between the note values of a staff, or in line with them before and behind. `timecodes` are
   * the starts of all its note values.
   */
  getTimecodeXPosition(timecodes: readonly number[], timecode: number, isLowerStaff = false): number {
    const xs = this.getNoteValuePositions(isLowerStaff ? 1 : 0).map(({ x }) => x);
    if (timecodes.length === 0 || timecodes.length !== xs.length) return 0;
    const times = [...timecodes, timecodes[0]! + this.getDuration()];
    xs.push(this.xEnd);
    const firstNotBefore = timecodes.findIndex((start) => start >= timecode);
    const next = firstNotBefore < 0 ? timecodes.length : Math.max(firstNotBefore, 1);
    const share = (timecode - times[next - 1]!) / (times[next]! - times[next - 1]!);
    return clamp(xs[next - 1]! + Math.trunc(share * (xs[next]! - xs[next - 1]!)), 0, this.xEnd);
  }

  getCursorXPosition(cursor: Cursor, staffIndex: number, barIndex: number): number {
    const bars = this.getBarsOfStaff(staffIndex);
    if (!bars[0]?.elements.length) return this.xStart;
    if (barIndex === bars.length - 1 && cursor.barRemainingFraction.isEqualTo(0, 1)) {
      return this.xEndExcludingFalloutNote;
    }
    let index = bars.slice(0, barIndex).reduce((sum, bar) => sum + bar.getNumberOfNoteValues(), 0);
    const place = new Cursor(cursor.timeSignature);
    for (const item of place.walk(bars[barIndex]!.elements)) {
      if (place.barConsumedFraction.isGreaterOrEqualThanFraction(cursor.barConsumedFraction)) break;
      if (item instanceof NoteValue) index++;
    }
    const positions = this.getNoteValuePositions(staffIndex);
    const { x } = positions[index] ?? positions.at(-1)!;
    const previousX = positions[index - 1]?.x ?? -Infinity;
    // Between two close notes it stands halfway.
    const ideal = Math.max(x - this.noteIdealLeftMargin, (previousX + x) / 2);
    return clamp(ideal, this.xStart, this.xEndExcludingFalloutNote);
  }

  /** Puts an editing cursor in front of the first note value that is not left of a place on the canvas. */
  positionCursor(
    cursor: Cursor | undefined,
    x: number,
    y: number,
  ): { cursorStaffIndex: number; cursorBarIndex: number } {
    if (!cursor) return { cursorStaffIndex: 0, cursorBarIndex: 0 };
    const cursorStaffIndex = this.isTwoStaffSystem() && y >= this.yStart2ndStaff ? 1 : 0;
    const target = this.printedXs[cursorStaffIndex]!.findIndex((printedX) => printedX >= x);
    let ahead = target < 0 ? Infinity : target;
    const bars = this.getBarsOfStaff(cursorStaffIndex);
    for (const [cursorBarIndex, bar] of bars.entries()) {
      cursor.reset(bar.timeSignature);
      for (const item of bar.elements) {
        if (ahead === 0) break;
        cursor.moveForward(item);
        if (item instanceof NoteValue) ahead--;
      }
      if (ahead === 0) return { cursorStaffIndex, cursorBarIndex };
    }
    return { cursorStaffIndex, cursorBarIndex: Math.max(bars.length - 1, 0) };
  }
}

function resetPoints(points: Point[], count: number): void {
  points.length = Math.min(points.length, count);
  for (const point of points) point.set(0, 0);
  while (points.length < count) points.push(new Point());
}
