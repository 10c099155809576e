import type { Clef } from "../../music/pitch/Clef";
import type { Note } from "../../music/pitch/Note";
import type { ClefStatistics } from "../run/ClefStatistics";

/** Counts an answer for its clef and for its note. `clefs` are those of the drill, in the order in which they are listed. */
export function countNote(
  items: Record<number, ClefStatistics>,
  clefs: readonly Clef[],
  clef: Clef,
  note: Note,
  isCorrect: boolean,
): void {
  const clefItem = (items[clef] ??= { clef, sortOrder: clefs.indexOf(clef), right: 0, wrong: 0, notes: {} });
  const noteItem = (clefItem.notes[note.getName(true)] ??= {
    note: note.getNote(),
    alteration: note.getAlteration(),
    octave: note.getOctave(),
    // Upwards, and a flat before its natural.
    sortOrder: note.getId(),
    right: 0,
    wrong: 0,
  });
  for (const item of [clefItem, noteItem]) item[isCorrect ? "right" : "wrong"]++;
}
