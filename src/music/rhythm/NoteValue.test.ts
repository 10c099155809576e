/*
 * Looks up note values by length and type, builds them directly and reads them from their stored
 * form. The lookups are checked with toBe, which compares identity, so an equal copy in place of
 * the shared instance would fail here.
 */
import { expect, test } from "vitest";
import { Fraction } from "./Fraction";
import { NoteValue } from "./NoteValue";
import { NoteValueType } from "./NoteValueType";

const { Note, Rest, Blank } = NoteValueType;

// Lengths are reduced before the search: 6/16 becomes 3/8, which is a quarter times 3/2. 7/128 is
// a thirty-second times 7/4.
test.each([
  { length: [2, 8], type: Blank, noteValue: NoteValue.QUARTER_BLANK, text: "1/4B" },
  { length: [6, 16], type: Note, noteValue: NoteValue.DOTTED_QUARTER, text: "1/4D" },
  { length: [3, 2], type: Rest, noteValue: NoteValue.DOTTED_WHOLE_REST, text: "1/1DR" },
  { length: [7, 128], type: Rest, noteValue: NoteValue.DOUBLE_DOTTED_THIRTY_SECOND_REST, text: "1/32DDR" },
] as const)("a length of $length is written $text", ({ length, type, noteValue, text }) => {
  expect(NoteValue.get(new Fraction(...length), type)).toBe(noteValue);
  expect(noteValue.toString()).toBe(text);
});

// 5/16 fits no number of dots, and 2/128 is 1/64, shorter than the shortest shared value. The
// message shows the length as it was given, not reduced.
test.each([
  { length: [5, 16], type: Note, message: "Invalid fraction: 5/16" },
  { length: [2, 128], type: Note, message: "Invalid fraction: 2/128" },
  { length: [0, 1], type: Note, message: "Invalid fraction: 0/1" },
  { length: [0, 0], type: Note, message: "Invalid fraction: 0/0" },
  { length: [1, 4], type: 4, message: "Invalid type: 4" },
] as const)("no note value is found: $message", ({ length, type, message }) => {
  expect(() => NoteValue.get(new Fraction(...length), type as NoteValueType)).toThrow(message);
});

// The cast gets 3 past the type checker, so the check at run time has to catch it.
test("a note value that cannot be written is not built", () => {
  expect(() => new NoteValue(3 as 4, 1, Note)).toThrow("Invalid note value: 3, 1, 1");
});

test("the stored form keeps its keys and their order", () => {
  const stored =
    '{"musicItem_type":"noteValue","value":4,"dotted":2,"type":2,"fraction":{"numerator":3,"denominator":8}}';
  expect(JSON.stringify(NoteValue.DOTTED_QUARTER_REST)).toBe(stored);
  expect(NoteValue.fromJSONObject(JSON.parse(stored))).toBe(NoteValue.DOTTED_QUARTER_REST);
});

test("the stored length counts for more than the written value", () => {
  const stored = { value: 4, dotted: 1, type: 1, fraction: { numerator: 1, denominator: 8 } };
  expect(NoteValue.fromJSONObject(stored)).toBe(NoteValue.EIGHTH);
});

// The JSON is written as text because 1e999 is parsed to Infinity, which JSON.stringify would turn
// into null. Numbers in quotes are not converted.
test.each(["{}", '{"numerator":1e999,"denominator":4}', '{"numerator":"1","denominator":"4"}'])(
  "a length stored as %s is refused",
  (fraction) => {
    expect(() =>
      NoteValue.fromJSONObject(JSON.parse(`{"value":4,"dotted":1,"type":1,"fraction":${fraction}}`)),
    ).toThrow("Invalid fraction");
  },
);

// Writing to a frozen object throws in a module, since modules run in strict mode.
test("nobody can change the length of a shared note value", () => {
  expect(() => NoteValue.QUARTER.fraction.add(1, 8)).toThrow(TypeError);
  expect(NoteValue.QUARTER.fraction.toString()).toBe("1/4");
});
