import { letterOf, makeTextFont, moveOutline, type Letter } from "./makeTextFont";
import type { GlyphName, MusicFont } from "./MusicFont";

/** The numbers at tuplets, and what else the key of the answer wheel shows that opens them: "7:4" and "2,3…". */
export function makeTupletNumbers(familyName: string, font: MusicFont): Uint8Array {
  // Equally tall in all styles, so that the same room is enough for them.
  const { bottom, top } = font.getInk("tuplet3");
  const scale = 2.75 / (top - bottom);
  const digits = Array.from("012345678", (digit) => letterOf(font, digit, `tuplet${digit}` as GlyphName, scale));
  const colon = font.has("tupletColon")
    ? letterOf(font, ":", "tupletColon", scale)
    : makeDots(font, ":", 1, [
        [0.2, 0.8],
        [0.2, 2],
      ]);
  const ellipsis = makeDots(font, "…", 2.8, [
    [0.2, 0.25],
    [1.1, 0.25],
    [2, 0.25],
  ]);
  return makeTextFont(familyName, font, [...digits, makeNine(font, scale), colon, makeComma(font), ellipsis]);
}

/** One of the fonts has a 9 that towers over the other digits; here it is as tall as the 8 and stands beside it. */
function makeNine(font: MusicFont, scale: number): Letter {
  const eight = font.getInk("tuplet8");
  const nine = font.getInk("tuplet9");
  const fit = (eight.top - eight.bottom) / (nine.top - nine.bottom);
  return letterOf(font, "9", "tuplet9", scale * fit, { x: 0, y: scale * (eight.bottom - nine.bottom * fit) });
}

/** The sign for a breath in the size of a comma, with its tail below the line. */
function makeComma(font: MusicFont): Letter {
  const { bottom, top } = font.getInk("breathMarkComma");
  const scale = 1.1 / (top - bottom);
  return letterOf(font, ",", "breathMarkComma", scale, { x: 0.12, y: 0.6 - top * scale });
}

/** A character made of dots, each given by its left end and its middle. */
function makeDots(
  font: MusicFont,
  character: string,
  width: number,
  places: readonly (readonly [number, number])[],
): Letter {
  const { bottom, top } = font.getInk("augmentationDot");
  const scale = 0.5 / (top - bottom);
  const dot = font.getOutline("augmentationDot");
  return { character, width, outline: places.flatMap(([x, y]) => moveOutline(dot, scale, { x, y })) };
}

/**
 * Sharps and flats beside names of notes, under the characters that `buildStringForDisplay` writes. Sharps reach a
 * little beyond a capital letter at both ends; flats stand on the line as the letter does.
 */
export function makeAccidentals(familyName: string, font: MusicFont): Uint8Array {
  const signs: readonly (readonly [character: string, name: GlyphName, scale: number, y: number])[] = [
    ["#", "accidentalSharp", 1.12, 1.42],
    ["§", "accidentalNatural", 1.12, 1.42],
    ["×", "accidentalDoubleSharp", 1.35, 1.3],
    ["b", "accidentalFlat", 1.15, 0.77],
    ["º", "accidentalDoubleFlat", 1.15, 0.77],
  ];
  const letters = signs.map(([character, name, scale, y]) => letterOf(font, character, name, scale, { x: 0.1, y }));
  return makeTextFont(familyName, font, letters);
}
