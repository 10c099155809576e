import { KeySignature } from "../pitch/KeySignature";
import {
  engraveAccidental,
  engraveBarLine,
  engraveClef,
  engraveKeySignature,
  getAccidentalStep,
  getKeySignatureWidth,
} from "./engrave";
import { getDistanceBefore, getPrintedKeySignature, getSecondPlaceX } from "./noteDistances";
import { opaque } from "./NoteStaffMarks";
import { fadeIn, type ScrollingScene } from "./ScrollingScene";

/**
 * Clefs and key signatures among the scrolling notes. A new one travels with its note until it reaches the left of the
 * staff, stays there, and fades out before the next one arrives. All of that follows from where the notes are, so no
 * frame depends on the one before, however far the staff has moved since.
 *
 * The functions take the note that a sign stands before: its index and its `x`.
 */

export function layoutClef(scene: ScrollingScene, index: number, x: number): void {
  const { marks, metrics, colors, notes } = scene;
  const { clefX, clefSpacing, firstNoteX, lastNoteX, fadeDistance } = metrics;
  const note = notes.getDrillNoteAt(index)!;
  const travellingX = x - getDistanceBefore(metrics, notes, index) + clefSpacing;
  const centreX = note.isAClefChange ? Math.max(clefX, travellingX) : clefX;
  const halfSpacing = clefSpacing >> 1;
  const entering = fadeIn(lastNoteX + halfSpacing - centreX, halfSpacing);
  // It goes with the last note that is written in it.
  const leaving = fadeIn(findLastNoteX(scene, index, x, "isAClefChange") - firstNoteX + fadeDistance, fadeDistance);
  marks.setInk(colors.clef, Math.min(entering, leaving));
  engraveClef(marks, metrics.staff, centreX, note.clef);
}

export function layoutKeySignature(scene: ScrollingScene, index: number, x: number): void {
  const { marks, metrics, colors, notes } = scene;
  const { staff, keySignatureLeft, noteSpacing, fadeDistance, right } = metrics;
  const note = notes.getDrillNoteAt(index)!;
  const keySignature = note.keySignature;
  // It makes room as soon as its last note is answered and moves on from the second place.
  const secondPlace = getSecondPlaceX(metrics, keySignature);
  const lastX = findLastNoteX(scene, index, x, "isAKeySignatureChange");
  const leaving = fadeIn(lastX - secondPlace + fadeDistance, fadeDistance);

  const printed = getPrintedKeySignature(notes, index);
  const left = x - Math.ceil(metrics.clefSpacing / 2) - getKeySignatureWidth(staff, printed);
  if (!note.isAKeySignatureChange || left <= keySignatureLeft) {
    marks.setInk(colors.accidental, leaving);
    engraveKeySignature(marks, staff, keySignatureLeft, note.clef, keySignature);
    return;
  }

  // Double bars and naturals have no place at the left of a staff: they are gone when they get there.
  const arriving = fadeIn(left - keySignatureLeft, noteSpacing);
  const barX = left - metrics.doubleBarWidth;
  marks.setInk(colors.doubleBarLine, Math.min(arriving, fadeIn(right - left, noteSpacing)));
  engraveBarLine(marks, staff, barX, staff.thinBarWidth);
  engraveBarLine(marks, staff, barX + staff.thinBarWidth + staff.barGap, staff.thinBarWidth);

  const isCancelled = keySignature === KeySignature.CMajor;
  for (let i = 0; i < Math.abs(printed); i++) {
    const entering = fadeIn(right - left - (i + 1) * getAccidentalStep(staff, printed), noteSpacing);
    marks.setInk(colors.accidental, Math.min(entering, isCancelled ? arriving : leaving));
    engraveAccidental(marks, staff, left, note.clef, printed, i, isCancelled);
  }
}

/** The thin and the thick bar behind the last note of a drill. */
export function layoutFinalBar({ marks, metrics, colors }: ScrollingScene, lastNoteX: number, hasEnded: boolean): void {
  const { staff } = metrics;
  const x = lastNoteX + metrics.finalBarSpacing;
  const room = metrics.right - metrics.finalBarWidth - x;
  if (room < 0) return;
  marks.setInk(colors.doubleBarLine, hasEnded ? opaque : fadeIn(room, metrics.noteSpacing));
  engraveBarLine(marks, staff, x, staff.thinBarWidth);
  engraveBarLine(marks, staff, x + staff.thinBarWidth + staff.barGap, staff.thickBarWidth);
}

/** The place of the last note before the next change, or the end of the staff when no change is in sight. */
function findLastNoteX(
  { metrics, notes }: ScrollingScene,
  index: number,
  x: number,
  isChange: "isAClefChange" | "isAKeySignatureChange",
): number {
  let lastX = x;
  for (let next = index + 1; next < notes.getNumberOfAddedNotes(); next++) {
    if (notes.getDrillNoteAt(next)![isChange]) return lastX;
    lastX += getDistanceBefore(metrics, notes, next);
  }
  return metrics.right;
}
