/*
 * Runs one page with its irregular spots through parseTheory and compares the full list of blocks.
 */
import { expect, test } from "vitest";
import { parseTheory } from "./parseTheory";

test("a page is read as its authors write it", () => {
  // The carriage return and the indentation must vanish, the blank line between the buttons must
  // not part them, and the last line must open a paragraph without a blank line before it.
  const page = `
    <title>Thirds</title>\r
    A third spans
    three letters.

    There are two.
    <button data="interval|2|2">Major third</button>

    <button class="wide" data="interval|2|1|harmonic">Minor third</button>
    Compare them.`;
  expect(parseTheory(page)).toEqual([
    { kind: "title", text: "Thirds" },
    { kind: "paragraph", text: "A third spans\nthree letters." },
    { kind: "paragraph", text: "There are two." },
    {
      kind: "examples",
      examples: [
        { label: "Major third", data: "interval|2|2" },
        { label: "Minor third", data: "interval|2|1|harmonic" },
      ],
    },
    { kind: "paragraph", text: "Compare them." },
  ]);
});
