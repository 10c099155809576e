import fc from "fast-check";
import { expect, test } from "vitest";
import { KIVDrillType } from "../../core/KIVDrillType";
import type { Mark } from "../../music/staff/Mark";
import { anyStaff, layOut } from "../../music/staff/staffForTests";
import { getStaffRatio } from "./staffRatio";

const { RhythmReading, TwoVoiceRhythmReading } = KIVDrillType;

test.each([
  { type: RhythmReading, notes: 9, falloutNote: true, ratio: 4.12 },
  { type: RhythmReading, notes: 10, falloutNote: true, ratio: (4.12 * 13) / 12 },
  { type: RhythmReading, notes: 12, falloutNote: false, ratio: (4.12 * 14) / 12 },
  { type: TwoVoiceRhythmReading, notes: 14, falloutNote: false, ratio: 3 },
  { type: TwoVoiceRhythmReading, notes: 16, falloutNote: false, ratio: 3.375 },
])("a staff for $notes notes is $ratio times as wide as high", ({ type, notes, falloutNote, ratio }) => {
  expect(getStaffRatio(type, notes, falloutNote)).toBeCloseTo(ratio);
});

test("on a staff of that shape, whatever is written, notes and beats follow each other on the canvas", () => {
  fc.assert(
    fc.property(anyStaff, (staff) => {
      const isTwoStaffSystem = staff.isTwoStaffSystem();
      const type = isTwoStaffSystem ? TwoVoiceRhythmReading : RhythmReading;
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
