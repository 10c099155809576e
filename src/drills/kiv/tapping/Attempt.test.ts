/*
 * Feeds taps to a single attempt and compares how each was judged with the verdict on the whole.
 * The taps go straight to the attempt, so no latency is subtracted and the milliseconds in the
 * table count from its start.
 */
import { expect, test } from "vitest";
import { KIVDrillType } from "../../../core/KIVDrillType";
import { parseBars } from "../../../music/rhythm/rhythmNotation";
import { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { Staff } from "../../../music/staff/Staff";
import { DrillConfig } from "../../rhythm/DrillConfig";
import { Attempt } from "./Attempt";

const nanos = (ms: number) => ms * 1_000_000;

/** At tempo 120, where a quarter lasts 500 ms and a tap may miss by 150. The same rhythm follows. */
function tap(rhythm: string, tapsMs: readonly number[]) {
  const staff = new Staff();
  staff.setBars(parseBars(rhythm, TimeSignature.TS_2_4, 120));
  const attempt = new Attempt(staff, 0, 0, DrillConfig.getDefaultConfig(KIVDrillType.RhythmReading));
  // The attempt removes the taps it takes from this array, so whatever remains afterwards belongs
  // to the next one.
  const waiting = tapsMs.map(nanos);
  attempt.takeTaps(waiting, { lastNanos: attempt.timecodes.at(-1)!, nextNanos: attempt.endNanos });
  /** The note of each tap, with an x where it was missed, and a > for each tap that is left for what follows. */
  const marks = [
    ...attempt.feedbacks.map(({ noteValueIndex, correct }) => `${noteValueIndex + 1}${correct ? "" : "x"}`),
    ...waiting.map(() => ">"),
  ];
  // The verdict can be false without an x: for "4 8 8", taps at 0 and 750 are both good, but two
  // taps cannot meet three notes.
  return { marks: marks.join(" "), isCorrect: attempt.isCorrect() };
}

// Gaps between taps are limited too: 551 is only 51 ms late, but fails because it follows -100 by
// 651 ms instead of 500. Dragged sixteenths pass, since each tap is 120 ms late; 245 still counts
// for the note at 125, though the one at 250 is nearer. At the end, 990 is nearer to the downbeat
// at 1000, yet goes to the note at 875, which still lacks its tap.
test.each([
  { what: "taps at the very limit", rhythm: "4 4", taps: [150, 350], marks: "1 2", isCorrect: true },
  { what: "a late tap", rhythm: "4 4", taps: [151, 500], marks: "1x 2", isCorrect: false },
  { what: "an early tap", rhythm: "4 4", taps: [0, 349], marks: "1 2x", isCorrect: false },
  { what: "a missing tap", rhythm: "4 8 8", taps: [0, 750], marks: "1 3", isCorrect: false },
  { what: "a missing last tap", rhythm: "4 4", taps: [0], marks: "1", isCorrect: false },
  { what: "a tap in a rest", rhythm: "8 8r 4", taps: [0, 250, 500], marks: "1 2x 2", isCorrect: false },
  { what: "a tap on a tied note", rhythm: "4 ~ 8 8", taps: [0, 500, 750], marks: "1 2x 2", isCorrect: false },
  { what: "a finger that bounces", rhythm: "4 4", taps: [0, 500, 540], marks: "1 2 2", isCorrect: false },
  { what: "a tap halfway between slow notes", rhythm: "4 4", taps: [250], marks: "2x", isCorrect: false },
  { what: "dragged sixteenths", rhythm: "16 16 8 4", taps: [120, 245, 370, 620], marks: "1 2 3 4", isCorrect: true },
  { what: "the longest gap", rhythm: "4 4", taps: [-100, 550], marks: "1 2", isCorrect: true },
  { what: "a longer gap", rhythm: "4 4", taps: [-100, 551], marks: "1 2x", isCorrect: false },
  { what: "the longest gap in sixteenths", rhythm: "16 8. 4r", taps: [0, 195], marks: "1 2", isCorrect: true },
  { what: "a longer gap in sixteenths", rhythm: "16 8. 4r", taps: [0, 196], marks: "1 2x", isCorrect: false },
  { what: "an early next downbeat", rhythm: "4. 16 16", taps: [0, 750, 875, 900], marks: "1 2 3 >", isCorrect: true },
  { what: "a late last note", rhythm: "4.. 16", taps: [100, 990, 1100], marks: "1 2 >", isCorrect: true },
  { what: "the next downbeat after a miss", rhythm: "4 4", taps: [0, 1000], marks: "1 >", isCorrect: false },
  { what: "a staff without a note", rhythm: "2r", taps: [], marks: "", isCorrect: true },
])("$what: $taps for $rhythm", ({ rhythm, taps, marks, isCorrect }) => {
  expect(tap(rhythm, taps)).toEqual({ marks, isCorrect });
});
