import { readFileSync } from "node:fs";
import { parse, type Font, type Glyph } from "opentype.js/dist/opentype.mjs";

/** The glyphs that the suite draws with, by the names and code points that music fonts have agreed on. */
const codePoints = {
  bracketTop: 0xe003,
  gClef: 0xe050,
  cClef: 0xe05c,
  fClef: 0xe062,
  unpitchedPercussionClef1: 0xe069,
  timeSig0: 0xe080,
  timeSig1: 0xe081,
  timeSig2: 0xe082,
  timeSig3: 0xe083,
  timeSig4: 0xe084,
  timeSig5: 0xe085,
  timeSig6: 0xe086,
  timeSig7: 0xe087,
  timeSig8: 0xe088,
  timeSig9: 0xe089,
  noteheadWhole: 0xe0a2,
  noteheadHalf: 0xe0a3,
  noteheadBlack: 0xe0a4,
  augmentationDot: 0xe1e7,
  flag8thUp: 0xe240,
  flag16thUp: 0xe242,
  flag32ndUp: 0xe244,
  accidentalFlat: 0xe260,
  accidentalNatural: 0xe261,
  accidentalSharp: 0xe262,
  accidentalDoubleSharp: 0xe263,
  accidentalDoubleFlat: 0xe264,
  breathMarkComma: 0xe4ce,
  restWhole: 0xe4e3,
  restHalf: 0xe4e4,
  restQuarter: 0xe4e5,
  rest8th: 0xe4e6,
  rest16th: 0xe4e7,
  rest32nd: 0xe4e8,
  tuplet0: 0xe880,
  tuplet1: 0xe881,
  tuplet2: 0xe882,
  tuplet3: 0xe883,
  tuplet4: 0xe884,
  tuplet5: 0xe885,
  tuplet6: 0xe886,
  tuplet7: 0xe887,
  tuplet8: 0xe888,
  tuplet9: 0xe889,
  tupletColon: 0xe88a,
} as const;

export type GlyphName = keyof typeof codePoints;

/** In staff spaces. */
export interface Point {
  readonly x: number;
  readonly y: number;
}

/** The edges of what a glyph prints, in staff spaces from its origin, y upwards. */
export interface Ink {
  readonly left: number;
  readonly right: number;
  readonly bottom: number;
  readonly top: number;
}

/** A step of the pen to its last point: a move, a line, or a curve whose other points bend it. "Z" closes the shape. */
export interface OutlineStep {
  readonly type: "M" | "L" | "C" | "Q" | "Z";
  readonly points: readonly Point[];
}

interface Metadata {
  readonly engravingDefaults: Readonly<Record<string, number>>;
  readonly glyphsWithAnchors: Readonly<Record<string, Readonly<Record<string, readonly [number, number]>>>>;
}

/** A music font and the data that its makers publish with it. One staff space is a quarter of its em. */
export class MusicFont {
  readonly licence: string;
  private readonly font: Font;
  private readonly metadata: Metadata;
  private readonly unitsPerSpace: number;

  constructor(packageName: string) {
    const file = (name: string) => readFileSync(`node_modules/@vexflow-fonts/${packageName}/${name}`);
    this.font = parse(new Uint8Array(file(`${packageName}.otf`)).buffer);
    this.metadata = JSON.parse(file("metadata.json").toString()) as Metadata;
    this.licence = file("LICENSE.txt").toString();
    this.unitsPerSpace = this.font.unitsPerEm / 4;
  }

  /** A thickness or distance that the makers recommend. */
  getDefault(name: string): number {
    const value = this.metadata.engravingDefaults[name];
    if (value === undefined) throw new Error(`The font gives no ${name}`);
    return value;
  }

  /** The point at which another part of a note joins the glyph. */
  getAnchor(glyph: GlyphName, name: string): Point {
    const [x, y] = this.metadata.glyphsWithAnchors[glyph]?.[name] ?? [];
    if (x === undefined || y === undefined) throw new Error(`The font gives no ${name} of ${glyph}`);
    return { x, y };
  }

  has(name: GlyphName): boolean {
    return this.getGlyph(name).index > 0;
  }

  getInk(name: GlyphName): Ink {
    const { x1, y1, x2, y2 } = this.getGlyph(name).getBoundingBox();
    const inSpaces = (units: number) => units / this.unitsPerSpace;
    return { left: inSpaces(x1), right: inSpaces(x2), bottom: inSpaces(y1), top: inSpaces(y2) };
  }

  getAdvanceWidth(name: GlyphName): number {
    return this.getGlyph(name).advanceWidth / this.unitsPerSpace;
  }

  getOutline(name: GlyphName): OutlineStep[] {
    return this.getGlyph(name).path.commands.map(({ type, x1, y1, x2, y2, x, y }) => {
      const coordinates = [x1, y1, x2, y2, x, y].filter((value) => value !== undefined);
      const points: Point[] = [];
      for (let i = 0; i < coordinates.length; i += 2)
        points.push({ x: coordinates[i]! / this.unitsPerSpace, y: coordinates[i + 1]! / this.unitsPerSpace });
      return { type, points };
    });
  }

  private getGlyph(name: GlyphName): Glyph {
    return this.font.charToGlyph(String.fromCharCode(codePoints[name]));
  }
}
