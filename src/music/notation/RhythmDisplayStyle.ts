import { NoteLength } from "../rhythm/NoteLength";
import type { NoteValue } from "../rhythm/NoteValue";
import { noteHeadSize } from "./drawingSizes";
import { NotationStyle } from "./NotationStyle";

/**
 * The engraving of staves with one line, on which rhythms are written. Where no other unit is named, a proportion
 * counts the height of the note head's drawing, and heights are measured from the middle of the head or from the line.
 */
export class RhythmDisplayStyle extends NotationStyle {
  // Lines

  getStaffLineHeight(): number {
    return this.artwork.engraving.staffLine / noteHeadSize.height;
  }

  /** In thicknesses of the staff line, as the next two. */
  getBarLineWidth(): number {
    return this.inStaffLines(this.artwork.engraving.barLine);
  }

  getEndBarLineWidth(): number {
    return this.inStaffLines(this.artwork.engraving.thickBarLine);
  }

  getEndBarLineSpaceWidth(): number {
    return this.inStaffLines(this.artwork.engraving.barLineGap);
  }

  /** How far the middle of the stem is right of the middle of the head, in widths of the head's drawing. */
  getNoteStemXDelta(length: NoteLength): number {
    return this.getStemFoot(length).x / noteHeadSize.width;
  }

  /** How high above the middle of the head the stem begins. */
  getNoteStemYDelta(length: NoteLength): number {
    return this.getStemFoot(length).y / noteHeadSize.height;
  }

  // The bracket around two staves

  getTwoStaffBracketBarLineWidth(): number {
    return 0.33;
  }

  getTwoStaffBracketSpaceWidth(): number {
    return 0.27;
  }

  // Time signatures

  /** How far a number of one digit stands right of the middle of the signature. */
  getTimeSignatureXDelta(): number {
    return 0.04;
  }

  getTimeSignatureFirstDigitXDelta(): number {
    return -0.3;
  }

  getTimeSignatureSecondDigitXDelta(): number {
    return 0.36;
  }

  getTimeSignatureNumeratorYDelta(): number {
    return 0.7;
  }

  getTimeSignatureDenominatorYDelta(): number {
    return 0.7;
  }

  /** How high the mark stands that equates two note values where the meter changes. */
  getMixedMeterHelperYDelta(): number {
    return 2.1;
  }

  // Dots

  /** How far the dot is right of the middle of the head. */
  getDotXDelta(noteValue: NoteValue): number {
    return noteValue.value === NoteLength.Whole ? 1.02 : 0.86;
  }

  getDotYDelta(_noteValue: NoteValue): number {
    return 0.33;
  }

  getAdditionalDotXDelta(_noteValue: NoteValue): number {
    // The dots of this hand are wide.
    return this.styleId === "jazz" ? 0.6 : 0.4;
  }

  // Ties and tuplets

  /** How far the top of a tie is below the line. */
  getTieYDelta(): number {
    return 0.42;
  }

  getTupletFontName(): string {
    return `${this.styleId.charAt(0).toUpperCase()}${this.styleId.slice(1)}Tuplets`;
  }

  getTupletTextSize(): number {
    return 1.55;
  }

  /** From the highest stem of the tuplet up to the top of its number. */
  getTupletTextYDelta(): number {
    return 1.25;
  }

  getTupletBracketYDelta(): number {
    return 0.72;
  }

  /** The length of the hooks at both ends. */
  getTupletBracketVerticalLineHeight(): number {
    return 0.4;
  }

  getTupletBracketThickness(): number {
    return 0.1;
  }

  private getStemFoot(length: NoteLength) {
    const { halfNoteStem, quarterNoteStem } = this.artwork.engraving;
    return length === NoteLength.Half ? halfNoteStem : quarterNoteStem;
  }
}
