import type { NotesDisplayStyle } from "../notation/NotesDisplayStyle";
import { fitStaffSpacing, getStaffHeight, measureNoteStaff, type NoteRange } from "./measureNoteStaff";

export interface ScrollingStaffConfig extends NoteRange {
  readonly numberOfDisplayableNotes: number;
}

// In CSS pixels
const sideMargin = 24;
const minTopMargin = 10;
const maxTopMargin = 14;
const maxStaffSpacing = 14;

// In note spacings
const roomAfterClef = 1.2;
const roomAfterLastNote = 0.9;

export type ScrollingStaffMetrics = Readonly<ReturnType<typeof measureScrollingStaff>>;

/** The places on a staff along which notes scroll, in canvas pixels. */
export function measureScrollingStaff(
  style: NotesDisplayStyle,
  config: ScrollingStaffConfig,
  width: number,
  height: number,
  pixelRatio: number,
) {
  const { numberOfDisplayableNotes, lowestNote, highestNote } = config;
  const scale = (cssPixels: number) => Math.max(1, Math.floor(cssPixels * pixelRatio));

  const availableHeight = height - scale(minTopMargin);
  const staffSpacing = Math.min(fitStaffSpacing(config, availableHeight), scale(maxStaffSpacing));
  const spareHeight = highestNote <= 5 ? availableHeight - getStaffHeight(config, staffSpacing) : 0;
  const top = Math.min(scale(minTopMargin) + Math.floor(spareHeight / 2), scale(maxTopMargin));
  const staff = measureNoteStaff(style, config, top, staffSpacing, scale(1.5));

  const left = scale(sideMargin);
  const right = width - left;
  const clefX = left + Math.floor(staff.clefWidth / 2);
  const spacings = roomAfterClef + numberOfDisplayableNotes - 1 + roomAfterLastNote;
  const noteSpacing = Math.max(2, Math.floor((right - clefX) / spacings));
  const clefSpacing = Math.round(roomAfterClef * noteSpacing);

  const roomyCursor = Math.min(0.8 * noteSpacing, 1.6 * staff.headWidth);
  const tightCursor = Math.min(0.875 * noteSpacing, 1.2 * staff.headWidth);
  return {
    staff,
    numberOfDisplayableNotes,
    /** The ends of the staff lines. */
    left,
    right,
    noteSpacing,
    /** From the middle of a clef to the notes on either side. A key signature has half of it on either side. */
    clefSpacing,
    /** The middle of the clef at the left. */
    clefX,
    keySignatureLeft: clefX + Math.floor(clefSpacing / 2),
    /** The leftmost place of a note when there is no key signature. Beyond it, notes fade out. */
    firstNoteX: clefX + clefSpacing,
    /** The rightmost place of a note that is fully visible. */
    lastNoteX: right - Math.floor(roomAfterLastNote * noteSpacing),
    fadeDistance: Math.floor(noteSpacing / 2),
    /** The two thin bars before a new key signature, each with the gap behind it. */
    doubleBarWidth: 2 * (staff.thinBarWidth + staff.barGap),
    /** From the last note of a drill to its final bar. */
    finalBarSpacing: Math.round(0.8 * noteSpacing),
    finalBarWidth: staff.thinBarWidth + staff.barGap + staff.thickBarWidth,
    cursorHalfWidth: Math.floor(Math.max(roomyCursor, tightCursor) / 2),
    cursorTop: Math.round(staff.middleY - (staffSpacing * (6 + highestNote)) / 2),
    cursorHeight: Math.round((staffSpacing * (12 + highestNote + lowestNote)) / 2),
  };
}
