/** The package as a module; under its plain name, Node finds a script that names no exports. */
declare module "opentype.js/dist/opentype.mjs" {
  /** Coordinates in font units, y upwards. */
  interface PathCommand {
    type: "M" | "L" | "C" | "Q" | "Z";
    x?: number;
    y?: number;
    x1?: number;
    y1?: number;
    x2?: number;
    y2?: number;
  }

  export class Path {
    commands: PathCommand[];
    moveTo(...coordinates: number[]): void;
    lineTo(...coordinates: number[]): void;
    curveTo(...coordinates: number[]): void;
    quadTo(...coordinates: number[]): void;
    close(): void;
  }

  export class Glyph {
    constructor(options: { name: string; unicode: number; advanceWidth: number; path: Path });
    /** 0 is the glyph that stands for all missing ones. */
    index: number;
    advanceWidth: number;
    path: Path;
    getBoundingBox(): { x1: number; y1: number; x2: number; y2: number };
  }

  export class Font {
    constructor(options: {
      familyName: string;
      styleName: string;
      copyright: string;
      license: string;
      licenseURL: string;
      unitsPerEm: number;
      ascender: number;
      descender: number;
      glyphs: Glyph[];
    });
    unitsPerEm: number;
    charToGlyph(character: string): Glyph;
    toArrayBuffer(): ArrayBuffer;
  }

  export function parse(file: ArrayBuffer): Font;
}
