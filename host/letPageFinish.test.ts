/*
 * Checks that a blocked thread does not use up the page's time.
 */
import { expect, test } from "vitest";
import { letPageFinish } from "./letPageFinish";

test("after a standstill of the machine, the page still has the time to finish", async () => {
  let questions = 0;
  await letPageFinish(async () => {
    questions++;
    // Blocks all timers for longer than the 3000 ms limit.
    if (questions === 1) Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 3500);
    return questions === 3;
  });
  expect(questions).toBe(3);
});
