import { noteHeadSize } from "./drawingSizes";
import { NotationStyle } from "./NotationStyle";

/** How the staves of five lines are engraved on which notes are read. */
export abstract class NotesDisplayStyle extends NotationStyle {
  /** Whether both draw in the same hand. */
  equals(other: unknown): boolean {
    return other instanceof NotesDisplayStyle && this.styleId === other.styleId;
  }

  // From one accidental of a key signature to the next, in widths of their drawing, which is wider than their ink

  getSharpStep(): number {
    return 0.55;
  }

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
