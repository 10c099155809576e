import { noteHeadSize } from "./drawingSizes";
import type { StyleId } from "./NotationArtwork";
import { NotationStyle } from "./NotationStyle";

/** From one sharp of a key signature to the next, in widths of their drawing, which is wider than their ink. */
const sharpSteps: Readonly<Record<StyleId, number>> = {
  modern: 0.55,
  classic: 0.55,
  // This hand's sharps are half as wide again as printed ones, and would run into each other.
  handwritten: 0.75,
  // Its sharps are broad, and so tall that neighbours stand side by side and not one above the other.
  jazz: 0.68,
};

/** The engraving of staves with five lines, on which notes are read. */
export class NotesDisplayStyle extends NotationStyle {
  equals(other: unknown): boolean {
    return other instanceof NotesDisplayStyle && this.styleId === other.styleId;
  }

  getSharpStep(): number {
    return sharpSteps[this.styleId];
  }

  /** The same for flats. */
  getFlatStep(): number {
    return 0.55;
  }

  // Lines

  /** How many staff lines fill the distance from one line to the next. */
  getStaffLineHeight(): number {
    return 1 / this.artwork.engraving.staffLine;
  }

  getStaffLedgerLineHeight(): number {
    return 1 / this.artwork.engraving.ledgerLine;
  }

  /** The length of a ledger line, in widths of the note's drawing. */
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

  // Where the stem begins, from the middle of the head, in widths and heights of the note's drawing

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
