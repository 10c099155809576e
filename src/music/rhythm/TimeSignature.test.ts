/*
 * Pins down the shared meters: their order and texts, their stored form, and the answers they give
 * about their beats. It also covers the fallbacks when stored data is incomplete and the rules
 * under which the constructor refuses a meter.
 */
import { expect, test } from "vitest";
import { TimeSignature } from "./TimeSignature";

/**
 * Object.values lists static fields in the order of their declaration. The filter drops the
 * private list, which is an array and not a meter.
 */
const shared = Object.values(TimeSignature).filter((value) => value instanceof TimeSignature);

test("the texts under which drills file their rhythms stay the same", () => {
  expect(shared.join(", ")).toBe(
    "2/2, 3/2, 4/2, 6/2, 9/2, 12/2, 2/4, 3/4, 4/4, 6/4, 9/4, 12/4, 2/8, 3/8, 4/8, 6/8, 9/8, 12/8, " +
      "2/16, 3/16, 4/16, 6/16, 9/16, 12/16, 5/8 (3+2), 5/8 (2+3), 5/8 (2+2+1), 7/8 (2+2+3), 7/8 (3+2+2), " +
      "7/8 (2+3+2), 7/8 (2+2+2+1), 8/8 (3+3+2), 8/8 (3+2+3), 8/8 (2+3+3), 9/8 (2+2+2+3), " +
      "11/8 (3+3+3+2), 11/8 (2+2+2+2+3), 5/4, 7/4, 8/4",
  );
});

test("every shared meter is read back as itself", () => {
  for (const timeSignature of shared)
    expect(TimeSignature.fromJSONObject(JSON.parse(JSON.stringify(timeSignature)))).toBe(timeSignature);
  // The beats keep the denominator of the meter and are not reduced.
  expect(JSON.stringify(TimeSignature.TS_5_8_3_2)).toBe(
    '{"numerator":5,"denominator":8,"beats":[{"numerator":3,"denominator":8},{"numerator":2,"denominator":8}]}',
  );
});

// Missing or unusable numbers fall back to those of 2/4, so the text "8" counts as 4. A meter that
// matches no shared one gives undefined, not an error.
test.each<{ stored: object; timeSignature: TimeSignature | undefined }>([
  { stored: {}, timeSignature: TimeSignature.TS_2_4 },
  { stored: { numerator: 10, denominator: 8 }, timeSignature: undefined },
  { stored: { numerator: 5, denominator: 8, beats: [{ numerator: 3, denominator: 8 }] }, timeSignature: undefined },
  { stored: { equals: true, toString: "4/4", denominator: "8" }, timeSignature: TimeSignature.TS_2_4 },
])("$stored is read as $timeSignature", ({ stored, timeSignature }) => {
  expect(TimeSignature.fromJSONObject(stored)).toBe(timeSignature);
});

// In order: 3/8 + 3/8 is more than 5/8, 25 is above the limit of 24, 3 is no allowed denominator,
// and beats are missing altogether.
test.each([
  { numbers: [5, 8, 3, 8, 3, 8], message: "Invalid time signature: 5, 8, 3,8,3,8" },
  { numbers: [25, 4, 25, 4], message: "Invalid time signature: 25, 4, 25,4" },
  { numbers: [2, 3, 1, 3, 1, 3], message: "Invalid time signature: 2, 3, 1,3,1,3" },
  { numbers: [4, 4], message: "Invalid time signature: 4, 4, " },
] as const)("$message", ({ numbers: [numerator, denominator, ...beats], message }) => {
  expect(() => new TimeSignature(numerator, denominator, ...beats)).toThrow(message);
});

// 3/8 is absent because its three beats have the numerator 1, and 9/8 (2+2+2+3) because three of
// its beats have the numerator 2.
test("only beats of three make a meter compound", () => {
  expect(shared.filter((timeSignature) => timeSignature.isCompoundTimeSignature()).join(" ")).toBe(
    "6/2 9/2 12/2 6/4 9/4 12/4 6/8 9/8 12/8 6/16 9/16 12/16",
  );
});

// Beat 0 has to raise an error instead of giving undefined. The first two beats are both 2/8, so
// that range is regular and simple, while the 3/8 at the end breaks both.
test("beats are counted from 1", () => {
  const { TS_7_8_2_2_3 } = TimeSignature;
  expect(TS_7_8_2_2_3.getBeat(3).toString()).toBe("3/8");
  expect(() => TS_7_8_2_2_3.getBeat(0)).toThrow("Wrong beat for time signature 7/8 (2+2+3): 0");
  expect([TS_7_8_2_2_3.hasRegularBeats(), TS_7_8_2_2_3.hasRegularBeats(1, 2)]).toEqual([false, true]);
  expect([TS_7_8_2_2_3.hasSimpleBeats(1, 2), TS_7_8_2_2_3.hasSimpleBeats(2, 3)]).toEqual([true, false]);
});
