import type { DrillFeedback } from "./DrillFeedback";
import { nearNanos } from "./tapTiming";

const smallestGapToleranceNanos = 35_000_000;

/**
 * Finds the note that a tap was meant for, and judges it. `notes` are the moments at which they are struck, at least
 * one; `feedbacks` are those of the taps before; `limitMs` is how far a tap may miss its note.
 */
export function matchTap(
  tapNanos: number,
  notes: readonly number[],
  feedbacks: readonly DrillFeedback[],
  limitMs: number,
): DrillFeedback {
  const noteValueIndex = findNote(tapNanos, notes, getDueNote(feedbacks));
  const delta = tapNanos - notes[noteValueIndex]!;
  const previous = feedbacks.at(-1);
  // Two taps can each be close enough to their notes and still make another rhythm: one early, the next one late.
  const isGapTooLong =
    previous?.correct === true &&
    previous.noteValueIndex === noteValueIndex - 1 &&
    delta - previous.delta > 2 * getGapToleranceNanos(notes[noteValueIndex]! - notes[noteValueIndex - 1]!, limitMs);
  return { noteValueIndex, delta, correct: Math.abs(delta) <= limitMs * 1_000_000 && !isGapTooLong };
}

/** The one behind the last that was met. It is one too far when all are done. */
export function getDueNote(feedbacks: readonly DrillFeedback[]): number {
  return (feedbacks.findLast(({ correct }) => correct)?.noteValueIndex ?? -1) + 1;
}

/** The nearest from the one that is due. That one goes first: who drags in quick notes has not left one out. */
function findNote(tapNanos: number, notes: readonly number[], due: number): number {
  let note = Math.min(due, notes.length - 1);
  if (tapNanos - notes[note]! <= nearNanos) return note;
  const distanceTo = (index: number) => Math.abs(tapNanos - notes[index]!);
  while (note + 1 < notes.length && distanceTo(note + 1) <= distanceTo(note)) note++;
  return note;
}

/** The whole limit for notes that are a second apart, and less for closer ones. */
function getGapToleranceNanos(intervalNanos: number, limitMs: number): number {
  const toleranceMs = Math.min(limitMs, Math.floor((limitMs * intervalNanos) / 1_000_000_000));
  return Math.max(smallestGapToleranceNanos, toleranceMs * 1_000_000);
}
