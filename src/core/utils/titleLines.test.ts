import fc from "fast-check";
import { expect, test } from "vitest";
import { smartSplit, staircaseSplit } from "./titleLines";

test.each([
  {
    text: "What you will need to know in this chapter",
    lines: 2,
    split: "What you will need to\nknow in this chapter",
  },
  { text: "a b c", lines: 2, split: "a\nb c" },
  { text: "aa bb cc dd ee ff", lines: 3, split: "aa bb\ncc dd\nee ff" },
  { text: "Melodic dictation", lines: 2, split: "Melodic dictation" },
  { text: "Intervals", lines: 3, split: "Intervals" },
  { text: "One line will do", lines: 1, split: "One line will do" },
])("'$text' on $lines lines", ({ text, lines, split }) => {
  expect(smartSplit(text, lines)).toBe(split);
});

test.each([
  {
    case: "grows",
    text: "Or use an existing drill as a model",
    ideal: 4,
    split: "Or\nuse an existing\ndrill as a model",
  },
  { case: "shrinks", text: "Choose intervals for the drill", ideal: 2, split: "Choose intervals\nfor the drill" },
  {
    case: "is spoilt by a long word",
    text: "a Geschwindigkeitsbegrenzung a",
    ideal: 3,
    split: "a\nGeschwindigkeitsbegrenzung\na",
  },
  { case: "fits one line", text: "  Name the drill ", ideal: 4, split: "Name the drill" },
])("a staircase that $case", ({ text, ideal, split }) => {
  expect(staircaseSplit(text, 18, ideal)).toBe(split);
});

test("a split title keeps all its words in their order", () => {
  const title = fc
    .array(fc.stringMatching(/^[a-z]{1,12}$/), { minLength: 1, maxLength: 12 })
    .map((words) => words.join(" "));
  const count = fc.integer({ min: 1, max: 5 });
  fc.assert(
    fc.property(title, count, (text, lines) => {
      expect(smartSplit(text, lines).replaceAll("\n", " ")).toBe(text);
      expect(staircaseSplit(text, 10, lines).replaceAll("\n", " ")).toBe(text);
    }),
  );
});
