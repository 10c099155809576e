import fc from "fast-check";
import { expect, test } from "vitest";
import { convertEscapedUnicode, escapeJson, escapeMarkup, nlToBr, nthIndex, unescapeJson } from "./texts";

test("line breaks of every kind become markup, and what users wrote does not", () => {
  const description = 'Scales & modes\r\n<img src="x">\\nfor "Noël"';
  const shown = "Scales &#38; modes<br />&#60;img src=&#34;x&#34;&#62;<br />for &#34;Noël&#34;";
  expect(nlToBr(escapeMarkup(description))).toBe(shown);
});

test("names survive their escaped form", () => {
  expect(escapeJson('a\\n/"\t')).toBe('a\\\\n\\/\\"\\t');
  const text = fc.string({ unit: fc.constantFrom("\\", '"', "/", "n", "t", "\n", "\t", "\r", "\f") });
  fc.assert(fc.property(text, (name) => unescapeJson(escapeJson(name)) === name));
});

test("codes of characters are read in either letter case", () => {
  expect(convertEscapedUnicode("Caf\\u00e9 \\u266D \\u12")).toBe("Café ♭ \\u12");
});

test.each([
  { text: "a+b+c", n: 2, index: 3 },
  { text: "a+b", n: 2, index: -1 },
  { text: "++", n: 2, index: 1 },
])("the plus number $n of $text stands at $index", ({ text, n, index }) => {
  expect(nthIndex(text, "+", n)).toBe(index);
});
