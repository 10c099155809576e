import { noteHeadSize } from "../notation/drawingSizes";
import type { NotesDisplayStyle } from "../notation/NotesDisplayStyle";

/** How many positions beyond the bottom and the top line have to fit on the canvas. */
export interface NoteRange {
  readonly lowestNote: number;
  readonly highestNote: number;
}

/** In staff spaces: the staff, the notes beyond it, and one more space at either end. */
function getHeightInSpaces({ lowestNote, highestNote }: NoteRange): number {
  return 4 + (highestNote + 2) / 2 + (lowestNote + 2) / 2;
}

/** The widest distance from line to line, in whole pixels, with which the range fits into `height`. */
export function fitStaffSpacing(range: NoteRange, height: number): number {
  return Math.max(1, Math.floor((height - 2) / getHeightInSpaces(range)));
}

export function getStaffHeight(range: NoteRange, staffSpacing: number): number {
  return Math.floor(staffSpacing * getHeightInSpaces(range)) + 2;
}

export type NoteStaffMetrics = Readonly<ReturnType<typeof measureNoteStaff>>;

/**
 * The sizes of all that is engraved on a staff whose range begins at `top`, in canvas pixels. Lines and stems get whole
 * pixels, so that they are sharp; drawings keep their exact size, so that they fit the lines.
 */
export function measureNoteStaff(
  style: NotesDisplayStyle,
  range: NoteRange,
  top: number,
  staffSpacing: number,
  minLineHeight = 1,
) {
  const exactLineHeight = staffSpacing / style.getStaffLineHeight();
  const staffLineHeight = Math.max(minLineHeight, Math.round(exactLineHeight));
  const headWidth = noteHeadSize.width * staffSpacing;
  const headHeight = noteHeadSize.height * staffSpacing;
  const offCentre = Math.trunc(((range.highestNote - range.lowestNote) * staffSpacing) / 4);
  const vCenter = top + Math.floor(getStaffHeight(range, staffSpacing) / 2) + offCentre;
  const inLines = (factor: number) => Math.max(1, Math.round(staffLineHeight * factor));
  const measureStem = (xDelta: number, yDelta: number) => ({
    /** From the middle of the head to the outer edge of the stem, which has to be flush with the head. */
    reach: Math.round(headWidth * xDelta + (exactLineHeight * style.getNoteStemWidth()) / 2),
    rise: headHeight * yDelta,
  });
  return {
    staffSpacing,
    staffLineHeight,
    /** The very middle of the middle line: half way through a pixel when the line is an odd number of them thick. */
    middleY: vCenter + (staffLineHeight % 2) / 2,
    clefWidth: 4 * staffSpacing + exactLineHeight,
    accidentalWidth: 2 * staffSpacing + exactLineHeight,
    sharpStep: Math.floor(style.getSharpStep() * (2 * staffSpacing + staffLineHeight)),
    flatStep: Math.floor(style.getFlatStep() * (2 * staffSpacing + staffLineHeight)),
    headWidth,
    headHeight,
    stemWidth: inLines(style.getNoteStemWidth()),
    stemHeight: 3 * staffSpacing + Math.floor((staffSpacing - staffLineHeight) / 3),
    halfNoteStem: measureStem(style.getHalfNoteStemXDelta(), style.getHalfNoteStemYDelta()),
    quarterNoteStem: measureStem(style.getQuarterNoteStemXDelta(), style.getQuarterNoteStemYDelta()),
    ledgerLineHeight: Math.max(staffLineHeight, Math.round(staffSpacing / style.getStaffLedgerLineHeight())),
    ledgerLineHalfWidth: Math.round((headWidth * style.getStaffLedgerLineWidth()) / 2),
    wholeNoteLedgerLineHalfWidth: Math.round((headWidth * style.getStaffLedgerLineWholeNoteWidth()) / 2),
    thinBarWidth: inLines(style.getDoubleBarLineBar1Width()),
    barGap: inLines(style.getDoubleBarLineSpaceWidth()),
    thickBarWidth: inLines(style.getDoubleBarLineBar2Width()),
  };
}
