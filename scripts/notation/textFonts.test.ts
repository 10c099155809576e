import { readFileSync } from "node:fs";
import { parse } from "opentype.js/dist/opentype.mjs";
import { expect, test } from "vitest";
import { DisplayStyle } from "../../src/core/choices/DisplayStyle";
import { buildStringForDisplay } from "../../src/core/texts/displayMarkup";
import { getRhythmDisplayStyle } from "../../src/music/notation/getDisplayStyle";

const { Modern, Classic, Handwritten, Jazz } = DisplayStyle;
const signs = ["#", "b", "n", "##", "bb"].map(
  (sign) => /<span.*>(.)<\/span>/.exec(buildStringForDisplay(`[${sign}]`))![1],
);

/** A font without a character is silently replaced by another one, and "♮" is then written "§". */
test.each([
  { family: "Accidentals", characters: signs },
  ...[Modern, Classic, Handwritten, Jazz].map((style) => ({
    family: getRhythmDisplayStyle(style).getTupletFontName(),
    characters: Array.from("0123456789:,…"),
  })),
])("the page has the font $family with all that is written in it", ({ family, characters }) => {
  const rule = new RegExp(`font-family: "${family}";\\s*src: url\\("./(.*?)"\\)`).exec(
    readFileSync("assets/textFonts.css", "utf8"),
  );
  const font = parse(new Uint8Array(readFileSync(`assets/${rule![1]}`)).buffer);
  expect(characters.filter((character) => font.charToGlyph(character!).index === 0)).toEqual([]);
});
