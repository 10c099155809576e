/*
 * Checks how a staff turns time into places and back: beats get numbers and moments, clicks move a
 * rhythm cursor, and cursors and moments get an x. The staves are written as text, one string for
 * each bar. Tests that compare places call layOut first, since the positions of the notes come
 * from it.
 */
import { expect, test } from "vitest";
import { Cursor } from "../rhythm/Cursor";
import { TimeSignature } from "../rhythm/TimeSignature";
import { layOut, staffOf } from "./staffForTests";

test("records stay the same objects while bars come and go", () => {
  // Each bar has two beats, so four records shrink to two once the last bar is gone and done() has
  // run.
  const staff = staffOf(["2/4: 1/4 1/4", "1/2"]);
  const [first] = staff.getBeatData()!;
  const [firstPlace] = staff.getNoteValuePositions(0);
  staff.getBars().pop();
  staff.done();
  expect(staff.getBeatData()).toHaveLength(2);
  expect(staff.getNoteValuePositions(0)).toHaveLength(2);
  expect(staff.getBeatData()![0]).toBe(first);
  expect(staff.getNoteValuePositions(0)[0]).toBe(firstPlace);
});

test("beats are numbered and timed through all bars", () => {
  const staff = staffOf(["2/4: 1/4 1/4", "6/8: 1/4D 1/4D"]);
  staff.setDisplayFalloutNote(true);
  staff.done();
  // The first beat starts at one second. A beat lasts one second in both meters, be it 1/4 or
  // 1/4D, and the fallout note adds the fifth.
  staff.setBeatDataTimecodes(1e9);
  expect(staff.getBeatData()!.map(({ beat, timecode }) => [beat, timecode / 1e9])).toEqual([
    [1, 1],
    [2, 2],
    [3, 3],
    [4, 4],
    [5, 5],
  ]);
  // The bar is counted from 0 but the beat from 1: two beats of the first bar and two of the
  // second make 4.
  expect(staff.getBeatDataForBarAndBeat(1, 2)!.beat).toBe(4);
});

test("a click in front of a note puts the cursor there", () => {
  const staff = staffOf(["4/4: 1/4 TIE 1/4 3(:2){1/4} 1/4 1/4 1/4 TIE", "TIE 1/2 1/2"]);
  layOut(staff);
  const cursor = new Cursor(TimeSignature.TS_4_4);
  // One pixel left of each head, and at last far behind the final note. A triplet quarter lasts
  // 1/6, hence 1/2, 2/3 and 5/6; ties add no stop.
  const places = [...staff.getNoteValuePositions(0).map(({ x }) => x), 500].map((x) => {
    const { cursorBarIndex } = staff.positionCursor(cursor, x - 1, 0);
    return `${cursorBarIndex}: ${cursor.barConsumedFraction.toString()}`;
  });
  // The start of a bar is reached as the end of the one before.
  expect(places).toEqual(["0: 0/1", "0: 1/4", "0: 1/2", "0: 2/3", "0: 5/6", "0: 1/1", "1: 1/2", "1: 1/1"]);
});

test("a click finds the rest of a whole bar in the middle, while its silence begins at the start", () => {
  const staff = staffOf(["4/4: 1/1R"]);
  const rest = layOut(staff).marks.find((mark) => mark.kind === "picture" && mark.name === "rest 1")!;
  const cursor = new Cursor(TimeSignature.TS_4_4);
  // The left edge of the drawn rest counts as in front of it, the right edge as behind it.
  const places = [rest.x, rest.x + rest.width].map((x) => {
    staff.positionCursor(cursor, x, 0);
    return cursor.barConsumedFraction.toString();
  });
  expect(places).toEqual(["0/1", "1/1"]);
  expect(staff.getTimecodeXPosition([0], 0)).toBeLessThan(rest.x / 2);
});

test("on two staves, a click counts for the staff that it is on", () => {
  const staff = staffOf(["4/4: 1/1", "4/4: 1/4 1/4 1/2"], true);
  layOut(staff, 500, 160);
  const cursor = new Cursor(TimeSignature.TS_4_4);
  const [, { x, y }] = staff.getNoteValuePositions(1) as [unknown, { x: number; y: number }];
  expect(staff.positionCursor(cursor, x, y)).toEqual({ cursorStaffIndex: 1, cursorBarIndex: 0 });
  expect(cursor.barConsumedFraction.toString()).toBe("1/4");
  expect(staff.positionCursor(cursor, x, staff.getVZero()).cursorStaffIndex).toBe(0);
});

test("the input cursor stands left of the next note and never outside the bars", () => {
  const staff = staffOf(["2/4: 1/4 1/8 1/8", "1/2"]);
  staff.setDisplayFalloutNote(true);
  staff.done();
  layOut(staff);
  const xs = staff.getNoteValuePositions(0).map(({ x }) => x);
  const cursor = new Cursor(TimeSignature.TS_2_4);
  const cursorXs = staff.getBars().flatMap((bar, barIndex) => {
    cursor.reset();
    // The undefined stands for the start of the bar, before any item has moved the cursor. This
    // gives four places in the first bar and two in the second.
    return [undefined, ...bar.elements].map((item) => {
      if (item) cursor.moveForward(item);
      return staff.getCursorXPosition(cursor, 0, barIndex);
    });
  });
  const [start, afterFirst, afterSecond, endOfBar, nextBar, end] = cursorXs as [
    number,
    number,
    number,
    number,
    number,
    number,
  ];
  expect(start).toBeLessThan(xs[0]!);
  expect(afterFirst).toBeGreaterThan(xs[0]!);
  expect(afterFirst).toBeLessThan(xs[1]!);
  expect(afterSecond).toBeGreaterThan(xs[1]!);
  // The end of a bar and the start of the next share one place.
  expect(endOfBar).toBe(nextBar);
  expect(end).toBeGreaterThan(xs[3]!);
  // The bars hold four note values, so the fifth position is that of the fallout note.
  expect(end).toBeLessThan(xs[4]!);
});

test("moments lie between the notes around them, and in line with them at both ends", () => {
  const staff = staffOf(["2/4: 1/4 1/4R"]);
  layOut(staff);
  const { timecodes } = staff.getElementTimecodes();
  const [note, rest] = staff.getNoteValuePositions(0).map(({ x }) => x) as [number, number];
  const half = Math.trunc((rest - note) / 2);
  const at = (seconds: number) => staff.getTimecodeXPosition(timecodes, seconds * 1e9);
  // Half a second before the first note lies as far to its left as half a second after it lies to
  // its right.
  expect([at(-0.5), at(0), at(0.5), at(1)]).toEqual([note - half, note, note + half, rest]);
  expect(at(1.5)).toBeGreaterThan(rest);
  // Moments after the end stay at the place of the end, which is two seconds in.
  expect(at(60)).toBe(at(2));
  expect(staff.getTimecodeXPosition([0], 0)).toBe(0);
});
