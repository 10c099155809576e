/*
 * Lays out staves and checks where the syllables of a count land on them. Spoken syllables must
 * stay within five pixels of struck notes, while silent ones may give way but must keep their
 * order. A scale of 1 makes canvas pixels equal CSS pixels, so both sides compare directly.
 */
import { expect, test } from "vitest";
import { layOut, staffOf } from "../../../music/staff/staffForTests";
import { placeCount } from "./placeCount";

test.each([
  { rhythm: ["4/4: 1/4 1/8 1/8 1/4R 1/8R 1/8"], count: "1 2-and (3) (4)-and" },
  { rhythm: ["4/4: 1/2 TIE 1/4 1/4 TIE", "TIE 1/4 1/4 1/2"], count: "1 (2) (3) 4 | (1) 2 3 (4)" },
  { rhythm: ["6/8: 1/4D 1/8 1/8 1/8", "3/4: 1/4 1/8 1/8 1/4"], count: "1 2-la-li | 1 2-and 3" },
])("$count: what is said aloud stands over the notes that are struck", ({ rhythm, count }) => {
  const staff = staffOf(rhythm);
  layOut(staff, 360);
  const placed = placeCount(count, staff, 1);
  const aloud = placed.filter(({ isSilent }) => !isSilent);
  const withinFivePixels = ({ x }: { x: number }) => expect.closeTo(x, -1);
  expect(aloud.map(({ x }) => x)).toEqual(staff.getNonSilentNoteValuePositions(0).map(withinFivePixels));
  expect(placed.map(({ x }) => x)).toEqual(placed.map(({ x }) => x).toSorted((a, b) => a - b));
});

test("in a narrow place, what is only thought gives way to what is played", () => {
  const staff = staffOf(["4/4: 1/8D 1/16 1/4 1/2"]);
  layOut(staff, 360);
  const [one, e, and, a] = placeCount("1-(e-and)-a 2 3 (4)", staff, 1);
  const [first, second] = staff.getNonSilentNoteValuePositions(0);
  expect([one!.x, a!.x]).toEqual([expect.closeTo(first!.x, -1), expect.closeTo(second!.x, -1)]);
  // The texts "(e" and "and)" are 12 and 24 pixels wide, so with the gap their middles want (12 +
  // 24) / 2 + 2 = 20.
  expect(and!.x - e!.x).toBeGreaterThan(16);
});
