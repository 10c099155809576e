/*
 * Lays out whole staves and checks the resulting marks and positions, rather than single helpers.
 * Most tests write their bars as text, while one draws random staves and looks for collisions.
 * Marks are told apart by kind, by the start of a picture's name, or by size and place where
 * rectangles have no name.
 */
import fc from "fast-check";
import { expect, test } from "vitest";
import { MixedMeterHelper } from "../rhythm/MixedMeterHelper";
import { NoteValue } from "../rhythm/NoteValue";
import type { Mark } from "./Mark";
import { PositionedStaff } from "./PositionedStaff";
import { anyStaff, layOut, staffOf } from "./staffForTests";

/**
 * A prefix is enough: "head" finds the heads of all note lengths. The order of the marks is kept,
 * which the tests that take the first or last one rely on.
 */
const named = (marks: readonly Mark[], name: string) =>
  marks.filter((mark) => mark.kind === "picture").filter((mark) => mark.name.startsWith(name));

test("a staff without bars is drawn empty", () => {
  const { staffLines, marks } = layOut(new PositionedStaff());
  expect(staffLines).toHaveLength(1);
  expect(marks).toHaveLength(2);
});

test("a staff without bars has no fallout note", () => {
  const staff = new PositionedStaff();
  staff.setDisplayFalloutNote(true);
  staff.done();
  expect(named(layOut(staff).marks, "head")).toEqual([]);
});

// The first staff has a bar without a partner, the second a pair whose meters differ although both
// bars are complete.
test("two staves need bars in pairs of the same meter", () => {
  const message = "Bars are inconsistent to be rendered on two staves: ";
  expect(() => layOut(staffOf(["2/4: 1/2", "1/2", "1/2"], true))).toThrow(message);
  expect(() => layOut(staffOf(["2/4: 1/2", "6/8: 1/2D"], true))).toThrow(message);
});

// Twenty notes in three bars, against eight in one, force smaller symbols. The line must not move
// when that happens.
test("symbols keep their size while there is room, and their line when there is none", () => {
  const sixteenths = Array(8).fill("1/16").join(" ");
  const roomy = layOut(staffOf([`2/4: ${sixteenths}`]), 486, 108).metrics;
  const crowded = layOut(staffOf([`2/4: ${sixteenths}`, sixteenths, "1/8D 1/16 1/8D 1/16"]), 486, 108).metrics;
  expect(roomy.head.width).toBe(26);
  expect(crowded.head.width).toBeLessThan(26);
  expect(crowded.head.width).toBeGreaterThan(15);
  expect(crowded.lines).toEqual(roomy.lines);
});

test("whatever is written on a staff of fixed size, heads, dots and the numbers of tuplets stay clear", () => {
  fc.assert(
    fc.property(anyStaff, (staff) => {
      const { marks, metrics } = layOut(staff, 972, staff.isTwoStaffSystem() ? 448 : 216);
      const middleOf = ({ x, width }: Mark) => x + width / 2;
      for (const lineY of metrics.lines) {
        // Sorts the marks by staff: those whose top lies on the line or less than three quarters
        // of a staff height above it.
        const own = marks.filter(({ y }) => y <= lineY && y > lineY - 0.75 * metrics.staffHeight);
        const heads = named(own, "head")
          .map(middleOf)
          .toSorted((a, b) => a - b);
        // `slice(1)` shifts the index by one, so `heads[i]` is the left neighbour of x.
        for (const [i, x] of heads.slice(1).entries()) expect(x - heads[i]!).toBeGreaterThan(0.7 * metrics.head.width);
        for (const dot of named(own, "dot").map(middleOf)) {
          expect(heads.filter((x) => x >= dot && x - dot < 0.6 * metrics.head.height)).toEqual([]);
        }
        const numbers = named(own, "tuplet");
        const lines = own.filter((mark) => mark.kind === "rectangle");
        for (const [i, { x, y, width, height }] of numbers.entries()) {
          // The last number has no successor, and Infinity lets it pass.
          expect(numbers[i + 1]?.x ?? Infinity).toBeGreaterThan(x + width);
          const middleY = y + height / 2;
          const atItsHeight = lines.filter((line) => line.y <= middleY + 1 && line.y + line.height >= middleY - 1);
          // Lines lower than a head: this leaves out the stems and bar lines that cross the same
          // height.
          const brackets = atItsHeight.filter((line) => line.height < metrics.head.height);
          expect(brackets.filter((line) => line.x < x + width && line.x + line.width > x)).toEqual([]);
        }
      }
    }),
    { numRuns: 300 },
  );
});

// The braces give the unit of a septuplet, and its notes follow them. A dotted quarter and a
// sixteenth make seven sixteenths in the time of four, one beat. So the upper notes 0, 2, 4 and 5
// start on the four beats, with the lower quarters and the first eighth. The second lower eighth
// comes half a beat into the last one, before the upper thirty-second at seven eighths of it.
test("in a crowded system, notes that sound together still stand one above the other", () => {
  const upper = "4/4: 7:4{1/16} 1/4D 1/16 7:4{1/16} 1/16 1/4D 7:4{1/16} 1/4DD 1/8DD 1/32";
  const staff = staffOf([upper, "4/4: 1/4 1/4 1/4 1/8 1/8"], true);
  layOut(staff, 300, 224);
  const [above, below] = [0, 1].map((i) => staff.getNoteValuePositions(i).map(({ x }) => x)) as [number[], number[]];
  expect([above[0], above[2], above[4], above[5]]).toEqual(below.slice(0, 4));
  expect(below[4]).toBeLessThan(above[6]!);
});

test("a tie breaks off at the bar line in front of a meter and goes on behind it", () => {
  const { marks, metrics } = layOut(staffOf(["2/4: 1/2 TIE", "3/4: TIE 1/2D TIE", "TIE 1/2D"]));
  const [before, behind, ...others] = marks.filter(({ kind }) => kind === "tie") as [Mark, Mark, ...Mark[]];
  // Both meters have a 4 below, and the last one belongs to the 3/4 behind the bar line.
  const denominator = named(marks, "digit 4").at(-1)!;
  const barLines = marks.filter((mark) => mark.kind === "rectangle" && mark.height === metrics.barLineHeight);
  expect(before.x + before.width).toBeLessThanOrEqual(Math.min(...barLines.map(({ x }) => x)));
  expect(behind.x).toBeGreaterThanOrEqual(denominator.x + denominator.width);
  // The tie into the third bar meets no new meter and stays in one piece.
  expect(others).toHaveLength(1);
});

test("on two staves, the mark of a mixed meter stands above the upper one only", () => {
  // With nothing but rests in the bars, the only heads are the two of the mark. Both bars of the
  // pair carry the helper, yet it is drawn once.
  const staff = staffOf(["2/4: 1/2R", "2/4: 1/2R", "3/4: 1/2DR", "3/4: 1/2DR"], true);
  const helper = new MixedMeterHelper(NoteValue.QUARTER, NoteValue.QUARTER);
  for (const bar of staff.getBars().slice(2)) bar.setMixedMeterHelper(helper);
  const { marks, metrics } = layOut(staff, 500, 167);
  expect(named(marks, "head").map(({ y }) => y < metrics.lines[0]!)).toEqual([true, true]);
});

test("the mark of a mixed meter ends in front of the bracket that the bar opens with", () => {
  const staff = staffOf(["2/4: 1/2", "4/4: 3(:2){1/4} 1/4 1/4 1/4 1/2"]);
  staff.getBars()[1]!.setMixedMeterHelper(new MixedMeterHelper(NoteValue.DOTTED_QUARTER, NoteValue.DOTTED_QUARTER));
  const { marks } = layOut(staff);
  // No note in the bars is dotted, so the last dot is that of the mark's second note.
  const secondDot = named(marks, "dot").at(-1)!;
  const [number] = named(marks, "tuplet");
  const arm = marks.find(
    ({ kind, x, y }) => kind === "rectangle" && x < number!.x && y > number!.y && y < secondDot.y,
  )!;
  expect(secondDot.x + secondDot.width).toBeLessThan(arm.x);
});
