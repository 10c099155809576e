import classic from "../../../assets/notation/classic.json";
import handwritten from "../../../assets/notation/handwritten.json";
import jazz from "../../../assets/notation/jazz.json";
import modern from "../../../assets/notation/modern.json";
import type { SymbolName } from "./drawingSizes";

/**
 * The drawings and measures that one style takes from its music font; `scripts/makeNotation.ts` writes them. Each
 * drawing is an SVG text with a single path, filled in black, in a view box that begins at 0, 0. Heads, flags and rests
 * are listed by `NoteLength`.
 */
export interface NotationArtwork {
  readonly engraving: Engraving;
  readonly noteHeads: Readonly<Record<number, string>>;
  readonly flags: Readonly<Record<number, string>>;
  readonly rests: Readonly<Record<number, string>>;
  readonly digits: readonly string[];
  readonly symbols: Readonly<Record<SymbolName, string>>;
  readonly clefs: Readonly<Record<"G2" | "F4" | "C3", string>>;
  readonly accidentals: Readonly<Record<"sharp" | "flat" | "natural", string>>;
}

/** Thicknesses and lengths in staff spaces, the distance from one line of a five-line staff to the next. */
export interface Engraving {
  readonly staffLine: number;
  readonly stem: number;
  readonly barLine: number;
  readonly thickBarLine: number;
  readonly barLineGap: number;
  readonly ledgerLine: number;
  readonly ledgerLineLength: number;
  readonly wholeNoteLedgerLineLength: number;
  /** Where the middle of an upward stem begins, right of and above the middle of the head. */
  readonly halfNoteStem: { readonly x: number; readonly y: number };
  readonly quarterNoteStem: { readonly x: number; readonly y: number };
}

export const notationArtwork = { modern, classic, handwritten, jazz } satisfies Record<string, NotationArtwork>;

export type StyleId = keyof typeof notationArtwork;
