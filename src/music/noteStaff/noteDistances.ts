import { KeySignature } from "../pitch/KeySignature";
import { getKeySignatureWidth } from "./engrave";
import type { ScrollingStaffMetrics } from "./measureScrollingStaff";
import type { NoteReadingDrillDataHelper } from "./NoteReadingDrillDataHelper";

/**
 * The key signature whose accidentals a change at this note prints. C major has none of its own: it prints naturals in
 * the places of the old ones, or a reader would take the double bar for the end of a section in the same key.
 */
export function getPrintedKeySignature(notes: NoteReadingDrillDataHelper, index: number): KeySignature {
  const keySignature = notes.getDrillNoteAt(index)!.keySignature;
  if (keySignature !== KeySignature.CMajor) return keySignature;
  return notes.getDrillNoteAt(index - 1)?.keySignature ?? keySignature;
}

/** From the note before to this one, in pixels. A new clef or key signature between the two takes room. */
export function getDistanceBefore(
  metrics: ScrollingStaffMetrics,
  notes: NoteReadingDrillDataHelper,
  index: number,
): number {
  const note = notes.getDrillNoteAt(index)!;
  const clefRoom = note.isAClefChange ? metrics.clefSpacing : 0;
  if (!note.isAKeySignatureChange) return clefRoom > 0 ? 2 * clefRoom : metrics.noteSpacing;
  const accidentalsWidth = getKeySignatureWidth(metrics.staff, getPrintedKeySignature(notes, index));
  return clefRoom + metrics.clefSpacing + metrics.doubleBarWidth + accidentalsWidth;
}

/** The second place behind the clef and key signature at the left, where notes wait for their answer. */
export function getSecondPlaceX(metrics: ScrollingStaffMetrics, keySignature: KeySignature): number {
  return metrics.firstNoteX + getKeySignatureWidth(metrics.staff, keySignature) + metrics.noteSpacing;
}
