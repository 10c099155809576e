/*
 * Follows a `StaffCursor` over evenly spaced beats by asking for its box at chosen times. The
 * cases cover the glide to the next beat, latency, playing in a loop and a beat chosen by hand.
 * Clock, beats and glide are all in nanoseconds, hence the factor `ms`.
 */
import { expect, test } from "vitest";
import { BeatData } from "./BeatData";
import { StaffCursor } from "./StaffCursor";

const ms = 1_000_000;

/** Beats from the time 1000 ms on, each 100 pixels wide and beside the one before. */
function cursorOver(count: number, beatMs: number, latencyMs = 0, cycling = false): StaffCursor {
  const beats = Array.from({ length: count }, (_, i) =>
    Object.assign(new BeatData(i + 1), {
      timecode: (1000 + i * beatMs) * ms,
      duration: beatMs * ms,
      left: i * 100,
      right: i * 100 + 100,
      bottom: 50,
    }),
  );
  const cursor = new StaffCursor();
  cursor.setBeatData(beats, latencyMs * ms, cycling);
  return cursor;
}

// Beats start at 1000 and 2000 ms, and a full glide of 120 ms ends as the next beat starts: 1880
// to 2000, with its middle at 1940. A latency of 30 ms moves that middle to 1970. For beats of 200
// ms, the middle at 1150 fits a glide of 100 ms, half the beat.
test.each([
  { when: "before the first beat", beatMs: 1000, nowMs: 999, x: undefined, isMoving: true },
  { when: "until shortly before the next beat", beatMs: 1000, nowMs: 1880, x: 0, isMoving: true },
  { when: "halfway through its glide", beatMs: 1000, nowMs: 1940, x: 50, isMoving: true },
  { when: "when the next beat starts", beatMs: 1000, nowMs: 2000, x: 100, isMoving: true },
  { when: "halfway through the shorter glide of a short beat", beatMs: 200, nowMs: 1150, x: 50, isMoving: true },
  { when: "in the last beat", beatMs: 1000, nowMs: 2990, x: 100, isMoving: true },
  { when: "after the last beat", beatMs: 1000, nowMs: 3001, x: undefined, isMoving: false },
  { when: "as much later as the beat is heard later", beatMs: 1000, latencyMs: 30, nowMs: 1970, x: 50, isMoving: true },
])("the cursor stands at $x $when", ({ beatMs, latencyMs, nowMs, x, isMoving }) => {
  const cursor = cursorOver(2, beatMs, latencyMs);
  const box = cursor.getBox(nowMs * ms, 120 * ms, 50);
  if (x === undefined) expect(box).toBeUndefined();
  else expect(box!.x).toBeCloseTo(x);
  expect(cursor.isMoving(nowMs * ms)).toBe(isMoving);
});

// A round lasts 4 * 500 = 2000 ms. At 9600 ms, 8600 have passed, which leaves 600 in the fifth
// round, so the second beat is marked.
test.each([
  { nowMs: 3100, x: 0 },
  { nowMs: 9600, x: 100 },
])("a staff that is played in a loop is followed in each round ($nowMs ms)", ({ nowMs, x }) => {
  const cursor = cursorOver(4, 500, 0, true);
  expect(cursor.getBox(nowMs * ms, 0, 50)!.x).toBe(x);
  expect(cursor.isMoving(nowMs * ms)).toBe(true);
});

test("a chosen beat is marked whatever the clock says", () => {
  const cursor = cursorOver(4, 500);
  // Beats count from 1, so the third begins at x = 200.
  cursor.selectedBeat = 3;
  expect(cursor.getBox(0, 120 * ms, 50)).toEqual({ x: 200, y: 0, width: 100, height: 50 });
  expect(cursor.isMoving(0)).toBe(false);
});
