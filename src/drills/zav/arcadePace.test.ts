/*
 * Puts arcade rows through getSpeed and getArcadeCountdown, from a first question to drills far
 * past their limits. Both results depend on how many answers came before, and the countdown builds
 * on the speed.
 */
import { expect, test } from "vitest";
import { DrillMode } from "../../core/DrillMode";
import { ZAVDrillType } from "../ZAVDrillType";
import { getArcadeCountdown, getSpeed } from "./arcadePace";

const { IntervalRecognition, ChordRecognition, ScaleRecognition, MelodicDictation, ChordDegreeRecognition } =
  ZAVDrillType;

// The melody of ten notes meets each limit at once: 800 - 10 * 100 is held at 125, nine steps take
// 1125, the answer time stops at 36,000 - 48 * 500 = 12,000, and five extra notes add 4000 each,
// which makes 33,125.
test.each([
  { drill: 1, type: IntervalRecognition, notes: 2, start: 435, answered: 0, speed: 435, countdown: 8435 },
  { drill: 3, type: IntervalRecognition, notes: 2, start: 435, answered: 10, speed: 375, countdown: 8375 },
  { drill: 4, type: IntervalRecognition, notes: 2, start: 0, answered: 80, speed: 0, countdown: 3000 },
  { drill: 7, type: ChordRecognition, notes: 3, start: 435, answered: 0, speed: 435, countdown: 9870 },
  { drill: 5, type: ChordRecognition, notes: 3, start: 435, answered: 52, speed: 125, countdown: 3050 },
  { drill: 11, type: ScaleRecognition, notes: 6, start: 435, answered: 0, speed: 435, countdown: 11_045 },
  { drill: 11, type: ScaleRecognition, notes: 8, start: 435, answered: 39, speed: 125, countdown: 4195 },
  { drill: 14, type: MelodicDictation, notes: 5, start: 800, answered: 0, speed: 800, countdown: 39_200 },
  { drill: 14, type: MelodicDictation, notes: 10, start: 800, answered: 100, speed: 125, countdown: 33_125 },
  { drill: 18, type: ChordDegreeRecognition, notes: 3, start: 0, answered: 60, speed: 0, countdown: 2000 },
])("arcade drill $drill after $answered answers", ({ drill, type, notes, start, answered, speed, countdown }) => {
  const config = { drillMode: DrillMode.Arcade, speed: start };
  expect(getSpeed(config, type, answered)).toBe(speed);
  // This takes the speed from the row, which the line above has just matched with the computed
  // one.
  expect(getArcadeCountdown(type, drill, notes, speed, answered)).toBe(countdown);
});
