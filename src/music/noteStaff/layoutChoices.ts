import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { NotesDisplayStyle } from "../notation/NotesDisplayStyle";
import { Clef } from "../pitch/Clef";
import type { KeySignature } from "../pitch/KeySignature";
import { ReadingNoteValue } from "../pitch/ReadingNoteValue";
import { engraveClef, engraveKeySignature, engraveNote, engraveStaffLine, getAccidentalStep, topLine } from "./engrave";
import { getStaffHeight, measureNoteStaff, type NoteRange } from "./measureNoteStaff";
import { getNoteStaffColors } from "./noteStaffColors";
import { NoteStaffMarks } from "./NoteStaffMarks";

// Clefs, notes and key signatures to choose from. In a row, each item stands in the middle of an equally wide column.

/** The canvas on which the choices are drawn. Its size is in its own pixels, of which `pixelRatio` make a CSS pixel. */
export interface ChoiceCanvas {
  readonly style: NotesDisplayStyle;
  readonly theme: ThemeMode;
  readonly width: number;
  readonly height: number;
  readonly pixelRatio: number;
}

const staffAlone: NoteRange = { lowestNote: 0, highestNote: 0 };

export function layoutClefRow(clefs: readonly Clef[], canvas: ChoiceCanvas): NoteStaffMarks {
  const { marks, staff } = startStaff(canvas, staffAlone, getSpacingForShare(canvas, 0.45));
  for (const [place, clef] of clefs.entries()) engraveClef(marks, staff, getColumnX(canvas, place, clefs.length), clef);
  return marks;
}

/** In the unit of `staffSpacing`. */
export function getNoteRowHeight(positions: readonly number[], staffSpacing: number): number {
  return getStaffHeight(getRange(positions), staffSpacing);
}

/** `staffSpacing` is in CSS pixels. */
export function layoutNoteRow(
  positions: readonly number[],
  staffSpacing: number,
  canvas: ChoiceCanvas,
): NoteStaffMarks {
  const { marks, staff } = startStaff(canvas, getRange(positions), Math.round(staffSpacing * canvas.pixelRatio));
  for (const [place, position] of positions.entries()) {
    engraveNote(marks, staff, getColumnX(canvas, place, positions.length), position, ReadingNoteValue.WholeNote);
  }
  return marks;
}

/** As in the treble clef, but without it. Six accidentals are centred, and fewer begin where those do. */
export function layoutLoneKeySignature(keySignature: KeySignature, canvas: ChoiceCanvas): NoteStaffMarks {
  // The long sharps of the jazz style reach more than two spaces above their pitch.
  const { marks, staff } = startStaff(canvas, staffAlone, getSpacingForShare(canvas, 0.42));
  const left = Math.floor(canvas.width / 2) - 3 * getAccidentalStep(staff, keySignature);
  engraveKeySignature(marks, staff, left, Clef.TrebleClef, keySignature);
  return marks;
}

/** Draws the five lines, with `range` in the middle of the canvas, and takes up the ink of the notes. */
function startStaff({ style, theme, width, height }: ChoiceCanvas, range: NoteRange, staffSpacing: number) {
  const top = Math.floor((height - getStaffHeight(range, staffSpacing)) / 2);
  const staff = measureNoteStaff(style, range, top, staffSpacing);
  const colors = getNoteStaffColors(theme);
  const marks = new NoteStaffMarks();
  marks.setInk(colors.staffLine);
  for (let line = 0; line < 5; line++) engraveStaffLine(marks, staff, line, 0, width);
  marks.setInk(colors.note);
  return { marks, staff };
}

/** For a staff that takes a share of the height. */
const getSpacingForShare = ({ height }: ChoiceCanvas, share: number) => Math.floor((share * height - 2) / 4);

const getColumnX = ({ width }: ChoiceCanvas, place: number, count: number) =>
  Math.round(((place + 0.5) * width) / count);

const getRange = (positions: readonly number[]): NoteRange => ({
  lowestNote: -Math.min(0, ...positions),
  highestNote: Math.max(topLine, ...positions) - topLine,
});
