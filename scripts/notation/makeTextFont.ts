import { Font, Glyph, Path } from "opentype.js/dist/opentype.mjs";
import type { GlyphName, MusicFont, OutlineStep, Point } from "./MusicFont";

const unitsPerEm = 1000;

/** One character of a font, in staff spaces from the start of its line. */
export interface Letter {
  readonly character: string;
  readonly width: number;
  readonly outline: readonly OutlineStep[];
}

/** A glyph of a music font at another size and place. */
export function letterOf(
  font: MusicFont,
  character: string,
  name: GlyphName,
  scale: number,
  shift: Point = { x: 0, y: 0 },
): Letter {
  return {
    character,
    width: font.getAdvanceWidth(name) * scale + 2 * shift.x,
    outline: moveOutline(font.getOutline(name), scale, shift),
  };
}

export function moveOutline(outline: readonly OutlineStep[], scale: number, shift: Point): OutlineStep[] {
  const move = ({ x, y }: Point) => ({ x: x * scale + shift.x, y: y * scale + shift.y });
  return outline.map(({ type, points }) => ({ type, points: points.map(move) }));
}

/** A font file for the few characters that texts borrow from a music font. */
export function makeTextFont(familyName: string, source: MusicFont, letters: readonly Letter[]): Uint8Array {
  const missing = new Glyph({
    name: ".notdef",
    unicode: 0,
    advanceWidth: unitsPerEm / 2,
    path: new Path(),
  });
  const font = new Font({
    familyName,
    styleName: "Regular",
    // The licence asks that every copy carries both.
    copyright: source.licence.split(/\n\s*\n/)[0]!,
    license: "This Font Software is licensed under the SIL Open Font License, Version 1.1.",
    licenseURL: "https://openfontlicense.org",
    unitsPerEm,
    ascender: 0.8 * unitsPerEm,
    descender: -0.2 * unitsPerEm,
    glyphs: [missing, ...letters.map(glyphOf)],
  });
  return new Uint8Array(font.toArrayBuffer());
}

function glyphOf({ character, width, outline }: Letter): Glyph {
  const unitsPerSpace = unitsPerEm / 4;
  const path = new Path();
  const draw = { M: "moveTo", L: "lineTo", C: "curveTo", Q: "quadTo", Z: "close" } as const;
  for (const { type, points } of outline)
    path[draw[type]](...points.flatMap(({ x, y }) => [x * unitsPerSpace, y * unitsPerSpace]));
  const unicode = character.codePointAt(0)!;
  return new Glyph({ name: `u${unicode}`, unicode, advanceWidth: Math.round(width * unitsPerSpace), path });
}
