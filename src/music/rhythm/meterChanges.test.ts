/*
 * Checks when a change of meter makes it matter whether the beat or the note values keep their
 * length.
 */
import { expect, test } from "vitest";
import { Bar } from "./Bar";
import { shouldAskForAMixedMeter } from "./meterChanges";
import { parseTimeSignature } from "./rhythmNotation";

// From 4/4 to 6/8 the beat grows from 1/4 to 1/4D, so the link matters.
test.each([
  { from: "4/4", to: "4/4", asks: false },
  { from: "4/4", to: "3/4", asks: false },
  { from: "6/8", to: "9/8", asks: false },
  { from: "5/8 (3+2)", to: "7/8 (2+2+3)", asks: false },
  { from: "4/4", to: "6/8", asks: true },
  { from: "6/8", to: "3/8", asks: true },
  { from: "9/8", to: "9/8 (2+2+2+3)", asks: true },
  { from: "2/2", to: "4/4", asks: true },
])("from $from to $to the link matters: $asks", ({ from, to, asks }) => {
  expect(shouldAskForAMixedMeter(new Bar(parseTimeSignature(from)), parseTimeSignature(to))).toBe(asks);
});
