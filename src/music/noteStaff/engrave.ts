import { Clef } from "../pitch/Clef";
import { ClefPositions } from "../pitch/ClefPositions";
import { KeySignature } from "../pitch/KeySignature";
import { ReadingNoteValue } from "../pitch/ReadingNoteValue";
import type { NoteStaffMetrics } from "./measureNoteStaff";
import type { NoteLabel } from "./NoteLabel";
import type { Drawing, NoteStaffMarks } from "./NoteStaffMarks";

/**
 * Where the signs of a five-line staff go. Each function adds marks in the ink that is set. Positions count lines and
 * spaces from the bottom line (0) to the top line (8).
 */

const middleLine = 4;
export const topLine = 8;

/** Every clef is one of three drawings, moved up or down by whole lines. */
const clefDrawings: Readonly<Record<Clef, { drawing: Drawing; linesUp: number }>> = {
  [Clef.G1]: { drawing: "gClef", linesUp: -1 },
  [Clef.G2]: { drawing: "gClef", linesUp: 0 },
  [Clef.F3]: { drawing: "fClef", linesUp: -1 },
  [Clef.F4]: { drawing: "fClef", linesUp: 0 },
  [Clef.F5]: { drawing: "fClef", linesUp: 1 },
  [Clef.C1]: { drawing: "cClef", linesUp: -2 },
  [Clef.C2]: { drawing: "cClef", linesUp: -1 },
  [Clef.C3]: { drawing: "cClef", linesUp: 0 },
  [Clef.C4]: { drawing: "cClef", linesUp: 1 },
};

const heads: Readonly<Record<ReadingNoteValue, Drawing>> = {
  [ReadingNoteValue.WholeNote]: "whole",
  [ReadingNoteValue.HalfNote]: "half",
  [ReadingNoteValue.QuarterNote]: "quarter",
};

export function getPositionY(staff: NoteStaffMetrics, position: number): number {
  return staff.middleY - ((position - middleLine) * staff.staffSpacing) / 2;
}

/** `line` counts from the top line (0). */
export function engraveStaffLine(
  marks: NoteStaffMarks,
  staff: NoteStaffMetrics,
  line: number,
  x: number,
  width: number,
) {
  const height = staff.staffLineHeight;
  marks.add("staffLine", x, getPositionY(staff, topLine - 2 * line) - height / 2, width, height);
}

export function engraveBarLine(marks: NoteStaffMarks, staff: NoteStaffMetrics, x: number, width: number): void {
  const { staffSpacing, staffLineHeight } = staff;
  marks.add(
    "barLine",
    x,
    getPositionY(staff, topLine) - staffLineHeight / 2,
    width,
    4 * staffSpacing + staffLineHeight,
  );
}

export function engraveClef(marks: NoteStaffMarks, staff: NoteStaffMetrics, centreX: number, clef: Clef): void {
  const { drawing, linesUp } = clefDrawings[clef];
  const width = staff.clefWidth;
  marks.add(drawing, centreX - width / 2, getPositionY(staff, middleLine + 2 * linesUp) - width, width, 2 * width);
}

export function getAccidentalStep(staff: NoteStaffMetrics, keySignature: KeySignature): number {
  return keySignature > KeySignature.CMajor ? staff.sharpStep : staff.flatStep;
}

export function getKeySignatureWidth(staff: NoteStaffMetrics, keySignature: KeySignature): number {
  return Math.abs(keySignature) * getAccidentalStep(staff, keySignature);
}

export function engraveKeySignature(
  marks: NoteStaffMarks,
  staff: NoteStaffMetrics,
  left: number,
  clef: Clef,
  keySignature: KeySignature,
): void {
  for (let i = 0; i < Math.abs(keySignature); i++) engraveAccidental(marks, staff, left, clef, keySignature, i, false);
}

/** One sharp or flat of a key signature that begins at `left`, or the natural that cancels it. */
export function engraveAccidental(
  marks: NoteStaffMarks,
  staff: NoteStaffMetrics,
  left: number,
  clef: Clef,
  keySignature: KeySignature,
  index: number,
  isCancelled: boolean,
): void {
  const hasSharps = keySignature > KeySignature.CMajor;
  const positions = hasSharps
    ? ClefPositions.getKeySignatureSharpPositions(clef)
    : ClefPositions.getKeySignatureFlatPositions(clef);
  const accidental = hasSharps ? "sharp" : "flat";
  const width = staff.accidentalWidth;
  const height = 2.2 * width;
  const x = left + (index + 0.5) * getAccidentalStep(staff, keySignature) - width / 2;
  marks.add(
    isCancelled ? "natural" : accidental,
    x,
    getPositionY(staff, positions![index]!) - height / 2,
    width,
    height,
  );
}

/** Ledger lines, head and stem. `x` is the middle of the head, on a whole pixel. */
export function engraveNote(
  marks: NoteStaffMarks,
  staff: NoteStaffMetrics,
  x: number,
  position: number,
  value: ReadingNoteValue,
): void {
  const isWhole = value === ReadingNoteValue.WholeNote;
  const halfWidth = isWhole ? staff.wholeNoteLedgerLineHalfWidth : staff.ledgerLineHalfWidth;
  for (let line = -2; line >= position; line -= 2) engraveLedgerLine(marks, staff, x, line, halfWidth);
  for (let line = topLine + 2; line <= position; line += 2) engraveLedgerLine(marks, staff, x, line, halfWidth);

  const { headWidth, headHeight, stemWidth, stemHeight, middleY } = staff;
  const y = getPositionY(staff, position);
  marks.add(heads[value], x - headWidth / 2, y - headHeight / 2, headWidth, headHeight);
  if (isWhole) return;

  // The stem of a note far from the staff is lengthened to the middle line.
  const { reach, rise } = value === ReadingNoteValue.HalfNote ? staff.halfNoteStem : staff.quarterNoteStem;
  if (position < middleLine) {
    const tip = Math.floor(Math.min(middleY, y - rise - stemHeight));
    marks.add("stem", x + reach - stemWidth, tip, stemWidth, y - rise - tip);
  } else {
    const tip = Math.ceil(Math.max(middleY, y + rise + stemHeight));
    marks.add("stem", x - reach, y + rise, stemWidth, tip - y - rise);
  }
}

function engraveLedgerLine(marks: NoteStaffMarks, staff: NoteStaffMetrics, x: number, line: number, halfWidth: number) {
  const height = staff.ledgerLineHeight;
  marks.add("ledgerLine", x - halfWidth, Math.floor(getPositionY(staff, line) - height / 2), 2 * halfWidth, height);
}

/** The name of a note, on that side of the staff which neither its stem nor its ledger lines reach. */
export function engraveLabel(
  marks: NoteStaffMarks,
  staff: NoteStaffMetrics,
  x: number,
  position: number,
  label: NoteLabel,
  noteSpacing: number,
  relativeSize = 1,
): void {
  const textSize = Math.round(1.5 * relativeSize * staff.staffSpacing);
  const maxWidth = Math.max(1, noteSpacing - (staff.staffSpacing >> 1));
  const isLow = position <= 0;
  const isHigh = position >= topLine;
  const isAbove = isLow || (position >= middleLine && !isHigh);
  const y = getPositionY(staff, middleLine + (isAbove ? 6.25 : -6.25));
  // Across the staff from its head, a name leans towards the stem that points at it.
  const lean = Math.round(staff.headWidth / 12) * (Number(isLow) - Number(isHigh));
  marks.add("label", x + lean - maxWidth / 2, y - textSize / 2, maxWidth, textSize, label);
}
