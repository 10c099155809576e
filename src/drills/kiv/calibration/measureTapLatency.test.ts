/*
 * Checks `measureTapLatency` with taps made by `tapOn` and `tapWith`, each placed by its distance
 * from the written moment of a click. One table varies taps whose answer must stay 90 ms. The
 * other holds taps that do not follow the clicks, from which no number may come.
 */
import { expect, test } from "vitest";
import { beatNanos } from "./Clicks";
import { measureTapLatency } from "./measureTapLatency";

const ms = 1_000_000;
const clicks = { startNanos: 5000 * ms, soundLatencyNanos: 10 * ms, count: 40 };

/** A tap so long after the moment of a click. */
const tapOn = (click: number, delayMs: number) => clicks.startNanos + click * beatNanos + delayMs * ms;
/** One tap on each click from the 16th on. */
const tapWith = (...delaysMs: readonly number[]) => delaysMs.map((delay, i) => tapOn(15 + i, delay));
const steady = tapWith(...Array<number>(12).fill(90));

// Seven scattered taps lose one at either end, and 70 to 110 average 90. They drift by 10 ms a
// click, just under the 12 allowed.
test.each([
  { taps: "steady taps", times: steady },
  { taps: "taps around their average", times: tapWith(60, 70, 80, 90, 100, 110, 120) },
  { taps: "two early and two wild taps of twelve", times: tapWith(5, 5, 90, 90, 90, 90, 90, 90, 90, 90, 440, 440) },
  {
    taps: "the taps of an unsteady hand",
    times: tapWith(75, 262, -32, 137, 212, -170, 8, 350, 105, -82, 43, 172),
  },
  { taps: "a finger that bounces", times: [...steady, tapOn(17, 115)] },
  { taps: "two taps for each click", times: steady.flatMap((tap) => [tap, tap + beatNanos / 2]) },
  { taps: "a click that was let pass", times: steady.toSpliced(4, 1) },
  { taps: "taps before the first click and after the last", times: [tapOn(-3, 0), ...steady, tapOn(43, 0)] },
])("$taps are 90 ms late", ({ times }) => {
  // Counted from the written moment, so the 10 ms of sound latency stay in.
  expect(measureTapLatency(times, clicks)).toBe(90 * ms);
});

/** Taps of another tempo, in percent of the beat. */
const withTempo = (percent: number) => tapWith(...Array.from({ length: 12 }, (_, i) => 90 + (i * 909 * percent) / 100));

// Hammering meets four clicks, where six are needed. A tempo 2 % too fast drifts by 18 ms a click.
test.each([
  { taps: "no taps", times: [] },
  { taps: "a finger that hammers", times: Array.from({ length: 40 }, (_, i) => tapOn(15, i * 70)) },
  { taps: "a quick tempo of one's own", times: Array.from({ length: 18 }, (_, i) => tapOn(15, 90 + i * 360)) },
  { taps: "taps that are 3 % too slow", times: withTempo(3) },
  { taps: "taps that are 2 % too fast", times: withTempo(-2) },
  { taps: "taps that are a tenth too slow", times: withTempo(10) },
  { taps: "taps at random", times: tapWith(0, 310, 120, -200, 400, 250, -90, 330, 40, -310, 200, 90) },
])("from $taps nothing is measured", ({ times }) => {
  expect(measureTapLatency(times, clicks)).toBeUndefined();
});
