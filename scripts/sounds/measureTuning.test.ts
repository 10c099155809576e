/*
 * Checks measureTuning on a computed tone of known pitch.
 */
import { expect, test } from "vitest";
import { measureTuning } from "./measureTuning";
import { soundRate } from "./soundRate";

test("a string that is 12 cents sharp is found to be so", () => {
  const frequency = 440 * 2 ** (12 / 1200);
  const string = Float32Array.from({ length: soundRate }, (_, i) => {
    const turns = (frequency * i) / soundRate;
    // The second partial is half as strong and shifted in phase, which must not alter the result.
    return Math.sin(2 * Math.PI * turns) + 0.5 * Math.sin(4 * Math.PI * turns + 1);
  });
  expect(measureTuning([string], 69)).toBeCloseTo(12, 1);
});
