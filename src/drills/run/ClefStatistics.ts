import type { Clef } from "../../music/pitch/Clef";

/** The answers on one clef of a music-reading drill. */
export interface ClefStatistics {
  clef: Clef;
  sortOrder: number;
  right: number;
  wrong: number;
  /** By English note name and octave. */
  notes: Record<string, NoteStatistics>;
}

export interface NoteStatistics {
  note: number;
  alteration: number;
  octave: number;
  sortOrder: number;
  right: number;
  wrong: number;
}
