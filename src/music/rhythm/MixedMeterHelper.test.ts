import { expect, test } from "vitest";
import { MixedMeterHelper } from "./MixedMeterHelper";
import { TimeSignature } from "./TimeSignature";

const { TS_3_4, TS_6_8, TS_2_4, TS_5_8_3_2, TS_4_4, TS_2_2 } = TimeSignature;

test.each([
  { previous: TS_3_4, next: TS_6_8, equalBeats: "1/4=1/4D", equalNotes: "1/8=1/8" },
  { previous: TS_6_8, next: TS_2_4, equalBeats: "1/4D=1/4", equalNotes: "1/8=1/8" },
  { previous: TS_5_8_3_2, next: TS_3_4, equalBeats: "1/8=1/4", equalNotes: "1/8=1/8" },
  { previous: TS_4_4, next: TS_2_2, equalBeats: "1/4=1/2", equalNotes: "1/4=1/4" },
])("from $previous to $next", ({ previous, next, equalBeats, equalNotes }) => {
  expect(MixedMeterHelper.getEqualBeatHelper(previous, next).toString()).toBe(equalBeats);
  expect(MixedMeterHelper.getEqualNoteDurationHelper(previous, next).toString()).toBe(equalNotes);
});

test("a compound meter of whole notes has no note for its beat", () => {
  const timeSignature = new TimeSignature(6, 1, 3, 1, 3, 1);
  expect(() => MixedMeterHelper.getEqualBeatHelper(timeSignature, TS_4_4)).toThrow("Illegal argument exception");
});
