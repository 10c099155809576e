/*
 * Checks how the width of a staff grows with its notes, for one voice and for two.
 */
import { expect, test } from "vitest";
import { KIVDrillType } from "../../core/KIVDrillType";
import { getStaffRatio } from "./staffRatio";

const { RhythmReading, TwoVoiceRhythmReading } = KIVDrillType;

// The rows count two places more than there are notes, and one for a fallout note: 10 + 1 + 2 = 13
// of 12.
test.each([
  { type: RhythmReading, notes: 9, falloutNote: true, ratio: 4.12 },
  { type: RhythmReading, notes: 10, falloutNote: true, ratio: (4.12 * 13) / 12 },
  { type: RhythmReading, notes: 12, falloutNote: false, ratio: (4.12 * 14) / 12 },
  { type: TwoVoiceRhythmReading, notes: 14, falloutNote: false, ratio: 3 },
  { type: TwoVoiceRhythmReading, notes: 16, falloutNote: false, ratio: 3.375 },
])("a staff for $notes notes is $ratio times as wide as high", ({ type, notes, falloutNote, ratio }) => {
  expect(getStaffRatio(type, notes, falloutNote)).toBeCloseTo(ratio);
});
