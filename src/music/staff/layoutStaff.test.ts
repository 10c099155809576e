import fc from "fast-check";
import { expect, test } from "vitest";
import { KIVDrillType } from "../../core/KIVDrillType";
import { getStaffRatio } from "../rhythm/staffRatio";
import type { Mark } from "./Mark";
import { PositionedStaff } from "./PositionedStaff";
import { anyStaff, layOut, staffOf } from "./staffForTests";

test("a staff without bars is drawn empty", () => {
  const { staffLines, marks } = layOut(new PositionedStaff());
  expect(staffLines).toHaveLength(1);
  expect(marks).toHaveLength(2);
});

test("two staves need bars in pairs of the same meter", () => {
  const message = "Bars are inconsistent to be rendered on two staves: ";
  expect(() => layOut(staffOf(["2/4: 1/2", "1/2", "1/2"], true))).toThrow(message);
  expect(() => layOut(staffOf(["2/4: 1/2", "6/8: 1/2D"], true))).toThrow(message);
});

test("whatever is written, notes and beats follow each other on the canvas", () => {
  fc.assert(
    fc.property(anyStaff, (staff) => {
      const isTwoStaffSystem = staff.isTwoStaffSystem();
      const type = isTwoStaffSystem ? KIVDrillType.TwoVoiceRhythmReading : KIVDrillType.RhythmReading;
      const width = 1000;
      const ratio = getStaffRatio(type, staff.getMaxNumberOfNoteValuesPerStaff(), staff.isFalloutNoteDisplayed());
      const { marks } = layOut(staff, width, Math.round(width / ratio));

      // The middle, since drawings do not fill their boxes.
      const isOffCanvas = (mark: Mark) => !(mark.y >= 0 && Math.abs(mark.x + mark.width / 2 - width / 2) < width / 2);
      expect(marks.filter(isOffCanvas)).toEqual([]);
      const xs = staff.getNoteValuePositions(0).map(({ x }) => x);
      expect(xs).toEqual([...new Set(xs)].toSorted((a, b) => a - b));
      for (const [i, { left, right }] of staff.getBeatData()!.entries()) {
        expect(left).toBeLessThan(right);
        expect(left).toBeGreaterThanOrEqual(staff.getBeatData()![i - 1]?.left ?? 0);
      }
    }),
  );
});
