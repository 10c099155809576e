/*
 * Checks Tuplet's length arithmetic against hand-worked fractions, and the stored form by a trip
 * through JSON and back. One Fraction serves as the out-parameter throughout a case, so each step
 * sees what the last one left in it.
 */
import { expect, test } from "vitest";
import { Fraction } from "./Fraction";
import { NoteValue } from "./NoteValue";
import { Tuplet } from "./Tuplet";

test.each([
  { tuplet: Tuplet.QUARTER_2_3, marked: "2", text: "2(:3){1/4}", written: "2/4", real: "3/4", note: "3/8" },
  { tuplet: Tuplet.EIGHTH_3_2, marked: "3", text: "3(:2){1/8}", written: "3/8", real: "2/8", note: "1/6" },
  { tuplet: Tuplet.SIXTEENTH_5_4, marked: "5:4", text: "5:4{1/16}", written: "5/16", real: "4/16", note: "1/5" },
  { tuplet: Tuplet.THIRTY_SECOND_7_8, marked: "7:8", text: "7:8{1/32}", written: "7/32", real: "8/32", note: "2/7" },
])("$text is $written long as written and takes $real", ({ tuplet, marked, text, written, real, note }) => {
  const length = new Fraction();
  tuplet.setFakeTotalTupletFraction(length);
  expect(length.toString()).toBe(written);
  expect(tuplet.isTupletConsumed(length)).toBe(true);
  tuplet.setRealTotalTupletFraction(length);
  expect(length.toString()).toBe(real);
  // A quarter is scaled by second over first number: in 3(:2), 1/4 * 2/3 = 1/6.
  tuplet.setRealNoteValueFraction(NoteValue.QUARTER, length);
  // Picks characters 0 and 2, so the expected fraction must have single digits.
  expect(length.isEqualTo(Number(note[0]), Number(note[2]))).toBe(true);
  expect([tuplet.getText(), tuplet.toString()]).toEqual([marked, text]);
});

test("what is added to a length comes off again", () => {
  const { SIXTEENTH_5_4: quintuplet } = Tuplet;
  const length = new Fraction(1, 2);
  quintuplet.addFakeTotalTupletFraction(length);
  expect(length.toString()).toBe("13/16");
  quintuplet.subtractRealTotalTupletFraction(length);
  expect(length.toString()).toBe("9/16");
  // A sixteenth in 5:4 takes 1/16 * 4/5 = 1/20, and 45/80 - 4/80 = 41/80.
  quintuplet.subtractRealNoteValueFraction(NoteValue.SIXTEENTH, length);
  expect(length.toString()).toBe("41/80");
});

test("the stored form keeps its keys and their order", () => {
  const unit = JSON.stringify(NoteValue.SIXTEENTH);
  const stored = `{"musicItem_type":"tuplet","noteValue":${unit},"firstNumber":7,"secondNumber":4,"displaySecondNumber":true}`;
  expect(JSON.stringify(Tuplet.SIXTEENTH_7_4)).toBe(stored);
  // `toBe` demands the shared instance itself, not an equal copy.
  expect(Tuplet.fromJSONObject(JSON.parse(stored))).toBe(Tuplet.SIXTEENTH_7_4);
  // No shared tuplet counts 9 against 4, so the lookup finds nothing.
  expect(Tuplet.fromJSONObject(JSON.parse(stored.replace('"firstNumber":7', '"firstNumber":9')))).toBeUndefined();
});
