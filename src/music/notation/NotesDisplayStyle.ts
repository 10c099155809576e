import { Alteration } from "../pitch/Alteration";
import { Clef } from "../pitch/Clef";
import type { ReadingNoteValue } from "../pitch/ReadingNoteValue";
import { noteHeadSize } from "./drawingSizes";
import { NotationStyle } from "./NotationStyle";

type DrawnClef = Clef.G2 | Clef.F4 | Clef.C3;
type DrawnAccidental = Alteration.Sharp | Alteration.Flat | Alteration.Natural;

/** How the staves of five lines are engraved on which notes are read. */
export abstract class NotesDisplayStyle extends NotationStyle {
  equals(other: unknown): boolean {
    return other instanceof NotesDisplayStyle && this.styleId === other.styleId;
  }

  // Drawings

  /** The middle of the bitmap is the middle line of the staff. The other clefs are these three on other lines. */
  getClefBitmap(clef: DrawnClef, color: string, width: number, height: number): Promise<HTMLCanvasElement> {
    const { G2, F4, C3 } = this.artwork.clefs;
    return this.getBitmap({ [Clef.G2]: G2, [Clef.F4]: F4, [Clef.C3]: C3 }[clef], width, height, color);
  }

  getG2ClefBitmap(color: string, width: number, height: number): Promise<HTMLCanvasElement> {
    return this.getClefBitmap(Clef.G2, color, width, height);
  }

  getF4ClefBitmap(color: string, width: number, height: number): Promise<HTMLCanvasElement> {
    return this.getClefBitmap(Clef.F4, color, width, height);
  }

  getC3ClefBitmap(color: string, width: number, height: number): Promise<HTMLCanvasElement> {
    return this.getClefBitmap(Clef.C3, color, width, height);
  }

  /** The middle of the bitmap is the height of the note. */
  getAccidentalBitmap(
    alteration: DrawnAccidental,
    color: string,
    width: number,
    height: number,
  ): Promise<HTMLCanvasElement> {
    const { sharp, flat, natural } = this.artwork.accidentals;
    const drawings = { [Alteration.Sharp]: sharp, [Alteration.Flat]: flat, [Alteration.Natural]: natural };
    return this.getBitmap(drawings[alteration], width, height, color);
  }

  getSharpBitmap(color: string, width: number, height: number): Promise<HTMLCanvasElement> {
    return this.getAccidentalBitmap(Alteration.Sharp, color, width, height);
  }

  getFlatBitmap(color: string, width: number, height: number): Promise<HTMLCanvasElement> {
    return this.getAccidentalBitmap(Alteration.Flat, color, width, height);
  }

  getNaturalBitmap(color: string, width: number, height: number): Promise<HTMLCanvasElement> {
    return this.getAccidentalBitmap(Alteration.Natural, color, width, height);
  }

  getNoteHeadBitmap(
    noteValue: ReadingNoteValue,
    color: string,
    width: number,
    height: number,
  ): Promise<HTMLCanvasElement> {
    return this.getBitmapOf(this.artwork.noteHeads, noteValue, width, height, color);
  }

  // Lines

  /** How many staff lines fill the distance from one line to the next. */
  getStaffLineHeight(): number {
    return 1 / this.artwork.engraving.staffLine;
  }

  getStaffLedgerLineHeight(): number {
    return 1 / this.artwork.engraving.ledgerLine;
  }

  /** The length of a ledger line, in widths of the note's bitmap. */
  getStaffLedgerLineWidth(): number {
    return this.artwork.engraving.ledgerLineLength / noteHeadSize.width;
  }

  getStaffLedgerLineWholeNoteWidth(): number {
    return this.artwork.engraving.wholeNoteLedgerLineLength / noteHeadSize.width;
  }

  /** In thicknesses of the staff line, as the next two. */
  getDoubleBarLineBar1Width(): number {
    return this.inStaffLines(this.artwork.engraving.barLine);
  }

  getDoubleBarLineSpaceWidth(): number {
    return this.inStaffLines(this.artwork.engraving.barLineGap);
  }

  getDoubleBarLineBar2Width(): number {
    return this.inStaffLines(this.artwork.engraving.thickBarLine);
  }

  // Where the stem begins, from the middle of the head, in widths and heights of the note's bitmap

  getHalfNoteStemXDelta(): number {
    return this.artwork.engraving.halfNoteStem.x / noteHeadSize.width;
  }

  getHalfNoteStemYDelta(): number {
    return this.artwork.engraving.halfNoteStem.y / noteHeadSize.height;
  }

  getQuarterNoteStemXDelta(): number {
    return this.artwork.engraving.quarterNoteStem.x / noteHeadSize.width;
  }

  getQuarterNoteStemYDelta(): number {
    return this.artwork.engraving.quarterNoteStem.y / noteHeadSize.height;
  }
}
