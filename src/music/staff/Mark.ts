import type { SymbolName } from "../notation/drawingSizes";
import type { TieShape } from "./tie";

/** A ready-made drawing: of a symbol, of a head, flag or rest by its length, of a digit, or of the text of a tuplet. */
export type PictureName = SymbolName | `${"head" | "flag" | "rest" | "digit"} ${number}` | `tuplet ${string}`;

export interface Size {
  readonly width: number;
  readonly height: number;
}

interface Box extends Size {
  readonly x: number;
  readonly y: number;
}

export interface Picture extends Box {
  readonly kind: "picture";
  readonly name: PictureName;
  readonly isUpsideDown?: boolean;
}

interface Rectangle extends Box {
  readonly kind: "rectangle";
}

export type BoxMark = Picture | Rectangle;

/** Something on the canvas: what, where and how big, in canvas pixels. The painter only obeys. */
export type Mark = BoxMark | ({ readonly kind: "tie" } & TieShape);

export function picture(name: PictureName, x: number, y: number, { width, height }: Size): Picture {
  return { kind: "picture", name, x, y, width, height };
}

/** On whole pixels, so that it stays sharp. */
export function centredPicture(name: PictureName, x: number, y: number, size: Size): Picture {
  return picture(name, x - Math.floor(size.width / 2), y - Math.floor(size.height / 2), size);
}

/** A stem, a beam, a bar line or any other filled rectangle. */
export function rectangle(x: number, y: number, width: number, height: number): Rectangle {
  return { kind: "rectangle", x, y, width, height };
}
