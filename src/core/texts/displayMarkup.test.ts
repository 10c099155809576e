/*
 * Checks the three ways in which marked-up names and texts reach the screen: as markup, as text
 * with safe places for line ends, and as plain text.
 */
import { expect, test } from "vitest";
import { buildPlainString, buildStringForDisplay, getNamedSymbol, keepChainsWhole } from "./displayMarkup";

const glyph = (sign: string) => `<span class="accidental">${sign}</span>`;

// Single brackets raise a sign and double ones keep it on the line. Marks without their closing
// partner stay as they are.
test.each([
  { name: "Dominant", text: "Dominant" },
  { name: "C{7}", text: "C<sup>7</sup>" },
  { name: "F[#]", text: `F<sup>${glyph("#")}</sup>` },
  { name: "F[[##]]", text: `F${glyph("×")}` },
  { name: "E[bb]", text: `E<sup>${glyph("º")}</sup>` },
  { name: "A[n]{m7}", text: `A<sup>${glyph("§")}</sup><sup>m7</sup>` },
  { name: "B[[b]]{7([[b]]5)}, C[[#]]", text: `B${glyph("b")}<sup>7(${glyph("b")}5)</sup>, C${glyph("#")}` },
  { name: "[ and {", text: "[ and {" },
])("$name", ({ name, text }) => {
  expect(buildStringForDisplay(name)).toBe(text);
});

test.each([
  { text: "Count 1-la-li, then C–E–G.", broken: ["Count", "1-la-li,", "then", "C–E–G."] },
  { text: "Well-known – and 2-et", broken: ["Well-", "known", "–", "and", "2-et"] },
])("the lines of $text can end only between its words", ({ text, broken }) => {
  // Splits where a line could end: at a blank, or behind a hyphen or dash that no blank or word
  // joiner follows.
  expect(
    keepChainsWhole(text)
      .split(/(?<=[-–])(?=[^\s\u2060])| /)
      .map((word) => word.replaceAll("\u2060", "")),
  ).toEqual(broken);
});

test("a text field shows signs and symbols without any markup", () => {
  expect(buildPlainString(`F[#]: ${getNamedSymbol("m{7}([[b]]5)", "half-diminished")}`)).toBe("F♯: m7(♭5)");
});
