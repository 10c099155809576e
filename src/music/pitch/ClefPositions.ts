import { Alteration } from "./Alteration";
import { Clef } from "./Clef";
import { Note } from "./Note";
import { NoteName } from "./NoteName";

/** The note on the bottom line. */
const bottomNotes: Readonly<Record<Clef, { letter: NoteName; octave: number }>> = {
  [Clef.G1]: { letter: NoteName.G, octave: 4 },
  [Clef.G2]: { letter: NoteName.E, octave: 4 },
  [Clef.F3]: { letter: NoteName.B, octave: 2 },
  [Clef.F4]: { letter: NoteName.G, octave: 2 },
  [Clef.F5]: { letter: NoteName.E, octave: 2 },
  [Clef.C1]: { letter: NoteName.C, octave: 4 },
  [Clef.C2]: { letter: NoteName.A, octave: 3 },
  [Clef.C3]: { letter: NoteName.F, octave: 3 },
  [Clef.C4]: { letter: NoteName.D, octave: 3 },
};

/** The positions at which a key signature writes F♯, C♯, G♯, D♯, A♯, E♯ and B♯. */
const SHARPS: Readonly<Record<Clef, readonly number[]>> = {
  [Clef.G1]: [6, 3, 7, 4, 8, 5, 9],
  [Clef.G2]: [8, 5, 9, 6, 3, 7, 4],
  [Clef.F3]: [4, 8, 5, 9, 6, 3, 7],
  [Clef.F4]: [6, 3, 7, 4, 1, 5, 2],
  [Clef.F5]: [8, 5, 9, 6, 3, 7, 4],
  [Clef.C1]: [3, 7, 4, 8, 5, 9, 6],
  [Clef.C2]: [5, 2, 6, 3, 7, 4, 8],
  [Clef.C3]: [7, 4, 8, 5, 2, 6, 3],
  [Clef.C4]: [2, 6, 3, 7, 4, 8, 5],
};

/** The positions at which a key signature writes B♭, E♭, A♭, D♭, G♭, C♭ and F♭. */
const FLATS: Readonly<Record<Clef, readonly number[]>> = {
  [Clef.G1]: [2, 5, 1, 4, 7, 3, 6],
  [Clef.G2]: [4, 7, 3, 6, 2, 5, 1],
  [Clef.F3]: [7, 3, 6, 2, 5, 1, 4],
  [Clef.F4]: [2, 5, 1, 4, 0, 3, -1],
  [Clef.F5]: [4, 7, 3, 6, 2, 5, 1],
  [Clef.C1]: [6, 9, 5, 8, 4, 7, 3],
  [Clef.C2]: [8, 4, 7, 3, 6, 2, 5],
  [Clef.C3]: [3, 6, 2, 5, 1, 4, 0],
  [Clef.C4]: [5, 8, 4, 7, 3, 6, 2],
};

/**
 * Where notes stand on the staff. Positions count lines and spaces upwards from the bottom line (0) to the top line (8)
 * and beyond to the ledger lines.
 */
export const ClefPositions = {
  getNoteAtPositionZero(clef: Clef): NoteName {
    const bottomNote = bottomNotes[clef];
    if (!bottomNote) throw new Error(`Invalid clef ${clef}`);
    return bottomNote.letter;
  },

  getOctaveAtPositionZero(clef: Clef): number {
    return bottomNotes[clef]?.octave ?? -1;
  },

  /** Writes the natural note at a position into `output`. */
  getNoteAt(clef: Clef, position: number, output = new Note()): Note {
    const letter = ClefPositions.getNoteAtPositionZero(clef) + position;
    // The octave goes first: it alone can be refused, and then `output` is still what it was.
    output.setOctave(ClefPositions.getOctaveAtPositionZero(clef) + Math.floor((letter - 1) / 7));
    output.setNote(letter);
    output.setAlteration(Alteration.Natural);
    return output;
  },

  getPositionOfNote(clef: Clef, note: Note): number {
    return ClefPositions.getPositionOf(clef, note.getNote(), note.getOctave());
  },

  getPositionOf(clef: Clef, letter: NoteName, octave: number): number {
    const letters = letter - ClefPositions.getNoteAtPositionZero(clef);
    return letters + 7 * (octave - ClefPositions.getOctaveAtPositionZero(clef));
  },

  /** The places of all seven sharps. A key signature draws as many of them as it has. */
  getKeySignatureSharpPositions(clef: Clef): readonly number[] | undefined {
    return SHARPS[clef];
  },

  /** The places of all seven flats. A key signature draws as many of them as it has. */
  getKeySignatureFlatPositions(clef: Clef): readonly number[] | undefined {
    return FLATS[clef];
  },
};
