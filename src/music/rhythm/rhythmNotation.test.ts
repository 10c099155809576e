/*
 * Checks the handwritten rhythm notation against the shared items and meters, and that text
 * outside it throws.
 */
import { expect, test } from "vitest";
import { parseBars, parseItems, parseTimeSignature } from "./rhythmNotation";
import { itemsOf } from "./rhythmForTests";
import { TimeSignature } from "./TimeSignature";

test.each([
  { text: "1 2. 4.. 32", items: "1/1 1/2D 1/4DD 1/32" },
  { text: "4r 16.r 2.b", items: "1/4R 1/16DR 1/2DB" },
  { text: "~ 3:2/8 4 8", items: "TIE 3(:2){1/8} 1/4 1/8" },
  { text: " 2:3/8  8r\n8 ", items: "2(:3){1/8} 1/8R 1/8" },
])("$text is read as $items", ({ text, items }) => {
  expect(parseItems(text)).toEqual(itemsOf(items));
});

// Empty text still splits into one word, the empty one, which no item is written as. A bar line is
// not an item either: only parseBars splits at it.
test.each(["", "4 3", "4r.", "4...", "3:4/8 8 8 8", "4 | 4"])("'%s' is no list of items", (text) => {
  expect(() => parseItems(text)).toThrow("Invalid music item");
});

test("an asymmetric meter is known by its groups", () => {
  expect(parseTimeSignature("9/8")).toBe(TimeSignature.TS_9_8);
  expect(parseTimeSignature("9/8 (2+2+2+3)")).toBe(TimeSignature.TS_9_8_2_2_2_3);
  expect(() => parseTimeSignature("7/8")).toThrow("Invalid time signature");
});

test("only the first bar shows its time signature, and none may hold too much", () => {
  expect(parseBars("2 4 ~ | ~ 2.", TimeSignature.TS_3_4, 80).map(String)).toEqual([
    "[3/4, 80, [1/2,1/4,TIE]]",
    "[(3/4), 80, [TIE,1/2D]]",
  ]);
  // The first bar is exactly full with 3/4 and passes; two halves make 4/4 and do not fit.
  expect(() => parseBars("2. | 2 2", TimeSignature.TS_3_4)).toThrow("Bar is inconsistent");
});
