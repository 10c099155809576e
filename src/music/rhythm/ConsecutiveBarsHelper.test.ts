import { expect, test } from "vitest";
import { ConsecutiveBarsHelper } from "./ConsecutiveBarsHelper";
import { parseTimeSignature } from "./rhythmNotation";

test.each([
  { from: "3/4", to: "6/8", tempo: 58 + 2 / 3 },
  { from: "6/8", to: "2/4", tempo: 132 },
  { from: "4/4", to: "2/2", tempo: 44 },
])("note values of $from at 88 last as long in $to at $tempo", ({ from, to, tempo }) => {
  const [previous, next] = [parseTimeSignature(from), parseTimeSignature(to)];
  expect(ConsecutiveBarsHelper.getEqualNoteDurationTempo(next, previous, 88)).toBeCloseTo(tempo, 9);
});
