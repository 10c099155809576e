import type { Interval } from "./Interval";
import type { Note } from "./Note";

/**
 * Fills `output` with a root and the notes that lie the intervals above it. The first note is the root itself and no
 * copy: whoever changes the notes afterwards passes a copy.
 */
export function buildNotes(root: Note, intervals: readonly Interval[], output: Note[]): Note[] {
  // Built before anything is written: what cannot be spelled leaves `output` as it was.
  const notes = [root, ...intervals.map((interval) => interval.addTo(root))];
  output.splice(0, output.length, ...notes);
  return output;
}
