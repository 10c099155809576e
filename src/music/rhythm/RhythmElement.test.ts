/*
 * Measures rhythm elements written as short texts, changes them step by step and reads them from
 * stored data. Lengths are compared as reduced text, with "0/1" for an element that takes no time.
 */
import { expect, test } from "vitest";
import { RhythmElement } from "./RhythmElement";
import { itemsOf } from "./rhythmForTests";

// In 3(:2){1/8} an eighth counts 2/3 of 1/8, which is 1/12. Three of them fill the tuplet with
// 1/4, so a fourth eighth counts in full and makes 3/8. Two ties without a note value are not
// valid, though a single tie is.
test.each([
  { rhythm: "1/8 1/8", length: "1/4", startsWithTie: false },
  { rhythm: "1/4R", length: "1/4", startsWithTie: false },
  { rhythm: "TIE", length: "0/1", startsWithTie: true },
  { rhythm: "TIE TIE", length: "0/1", startsWithTie: true, isValid: false },
  { rhythm: "3(:2){1/8}", length: "0/1", startsWithTie: false },
  { rhythm: "3(:2){1/8} 1/8 1/8 1/8 1/8", length: "3/8", startsWithTie: false },
  { rhythm: "TIE 3(:2){1/8} 1/8 1/4", length: "1/4", startsWithTie: true },
  { rhythm: "3(:2){1/8} TIE 1/8", length: "1/12", startsWithTie: true },
])("$rhythm takes $length", ({ rhythm, length, startsWithTie, isValid = true }) => {
  const element = new RhythmElement(...itemsOf(rhythm));
  expect(element.fraction.toString()).toBe(length);
  expect(element.isStartingWithATie()).toBe(startsWithTie);
  expect(element.isValid()).toBe(isValid);
});

test("the length of an element follows each change and nothing else", () => {
  const element = new RhythmElement();
  // The callback changes the element and reads its length after each item: 1/12, then 1/6 more for
  // the quarter, which fills the tuplet, then a plain 1/8.
  const lengths = itemsOf("3(:2){1/8} 1/8 1/4 1/8").map((item) => {
    element.add(item);
    return element.fraction.toString();
  });
  expect(lengths).toEqual(["0/1", "1/12", "1/4", "3/8"]);
  expect(() => element.fraction.add(1, 4)).toThrow(TypeError);
  element.clearElements();
  expect([element.fraction.toString(), element.isValid()]).toEqual(["0/1", false]);
});

test("what is stored from elsewhere is read with care", () => {
  // The unknown kind is skipped, and the stored length of 9 is ignored in favour of 3/8 + 1/8.
  const elements = [{ musicItem_type: "grace" }, ...itemsOf("1/4D 1/8")];
  const stored = JSON.parse(JSON.stringify({ elements, fraction: { numerator: 9, denominator: 1 }, add: "x" }));
  const element = RhythmElement.fromJSONObject(stored);
  expect(element.toString()).toBe("[1/4D,1/8]");
  expect(element.fraction.toString()).toBe("1/2");

  // A tuplet is a known kind, so a bad one raises an error and is not skipped.
  const tuplet = { musicItem_type: "tuplet", noteValue: { value: 8 }, firstNumber: 9, secondNumber: 8 };
  expect(() => RhythmElement.fromJSONObject({ elements: [tuplet] })).toThrow("Invalid tuplet");
});
