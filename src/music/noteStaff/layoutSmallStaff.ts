import { NoteNaming } from "../../core/choices/NoteNaming";
import { NoteValuesOption } from "../../core/choices/NoteValuesOption";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { NotesDisplayStyle } from "../notation/NotesDisplayStyle";
import { Alteration } from "../pitch/Alteration";
import { Clef } from "../pitch/Clef";
import { ClefPositions } from "../pitch/ClefPositions";
import type { KeySignature } from "../pitch/KeySignature";
import { fixedNoteValues, ReadingNoteValue } from "../pitch/ReadingNoteValue";
import {
  engraveClef,
  engraveKeySignature,
  engraveLabel,
  engraveNote,
  engraveStaffLine,
  getKeySignatureWidth,
} from "./engrave";
import { fitStaffSpacing, getStaffHeight, measureNoteStaff, type NoteStaffMetrics } from "./measureNoteStaff";
import { labelNotesIn } from "./NoteLabel";
import { getNoteStaffColors } from "./noteStaffColors";
import { NoteStaffMarks } from "./NoteStaffMarks";

/** A short staff that stands still, as tutorials and previews show it. */
export interface SmallStaffConfig {
  /** Without one there is no key signature either, and notes are named as in the treble clef. */
  readonly clef?: Clef;
  readonly keySignature?: KeySignature;
  /** From left to right. 0 is the bottom line and 8 the top line. */
  readonly notes?: readonly number[];
  /** Quarter notes by default, and for random values. */
  readonly noteValues?: NoteValuesOption;
  readonly displayNoteNames?: boolean;
  readonly language?: NoteNaming;
  /** For how many notes the width is divided; by default for those that there are. */
  readonly numberOfDisplayableNotes?: number;
  /** The positions to leave room for below the bottom line and above the top line; 2 by default. */
  readonly lowestNote?: number;
  readonly highestNote?: number;
  /** While there are no notes, clef and key signature stand in the middle. */
  readonly centered?: boolean;
  /** From line to line and from note to note; by default what fills the canvas. In CSS pixels, to outlast a zoom. */
  readonly forcedStaffSpacing?: number;
  readonly forcedNoteSpacing?: number;
}

/** The size of a canvas in its own pixels, and how many of them make a CSS pixel. */
interface CanvasSize {
  readonly width: number;
  readonly height: number;
  readonly pixelRatio: number;
}

// In note spacings
const roomBeforeNotes = 0.66;
const roomAfterNotes = 0.8;

export function layoutSmallStaff(
  config: SmallStaffConfig,
  style: NotesDisplayStyle,
  theme: ThemeMode,
  size: CanvasSize,
): NoteStaffMarks {
  const { clef, keySignature, notes = [], lowestNote = 2, highestNote = 2, forcedStaffSpacing = 0 } = config;
  const range = { lowestNote, highestNote };
  const staffSpacing = Math.round(forcedStaffSpacing * size.pixelRatio) || fitStaffSpacing(range, size.height);
  const top = Math.floor((size.height - getStaffHeight(range, staffSpacing)) / 2);
  const staff = measureNoteStaff(style, range, top, staffSpacing);
  const colors = getNoteStaffColors(theme);
  const marks = new NoteStaffMarks();

  marks.setInk(colors.staffLine);
  for (let line = 0; line < 5; line++) engraveStaffLine(marks, staff, line, 0, size.width);

  marks.setInk(colors.note);
  let notesLeft = 0;
  if (clef !== undefined) {
    const keyWidth = keySignature === undefined ? 0 : getKeySignatureWidth(staff, keySignature);
    const halfClef = Math.round(staff.clefWidth / 2);
    const clefX = config.centered && notes.length === 0 ? Math.floor((size.width - keyWidth) / 2) : halfClef;
    engraveClef(marks, staff, clefX, clef);
    if (keySignature !== undefined) engraveKeySignature(marks, staff, clefX + halfClef, clef, keySignature);
    notesLeft = keySignature === undefined ? Math.round(0.85 * staff.clefWidth) : 2 * halfClef + keyWidth;
  }
  layoutNotes(marks, staff, config, notesLeft, size);
  return marks;
}

function layoutNotes(
  marks: NoteStaffMarks,
  staff: NoteStaffMetrics,
  config: SmallStaffConfig,
  left: number,
  { width, pixelRatio }: CanvasSize,
): void {
  const { clef = Clef.TrebleClef, notes = [], numberOfDisplayableNotes = notes.length, forcedNoteSpacing = 0 } = config;
  const spacings = roomBeforeNotes + Math.max(1, numberOfDisplayableNotes) - 1 + roomAfterNotes;
  const noteSpacing = Math.round(forcedNoteSpacing * pixelRatio) || Math.floor((width - left) / spacings);
  const value = fixedNoteValues[config.noteValues ?? NoteValuesOption.QuarterNotes] ?? ReadingNoteValue.QuarterNote;
  const labelNote = labelNotesIn(config.language ?? NoteNaming.English);
  for (const [index, position] of notes.entries()) {
    const x = left + Math.round(roomBeforeNotes * noteSpacing) + index * noteSpacing;
    engraveNote(marks, staff, x, position, value);
    if (!config.displayNoteNames) continue;
    const label = labelNote(ClefPositions.getNoteAt(clef, position).getNote(), Alteration.Natural);
    engraveLabel(marks, staff, x, position, label, noteSpacing);
  }
}
