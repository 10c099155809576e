import type { KeySignature } from "../../music/pitch/KeySignature";
import { KeySignatures } from "../../music/pitch/KeySignatures";
import { Note } from "../../music/pitch/Note";

/** Returns the note that a note head stands for under a key signature: in D major an F is F sharp. */
export function applyKeySignature(written: Note, keySignature: KeySignature): Note {
  const letter = written.getNote();
  return new Note(letter, KeySignatures.getAlteration(keySignature, letter), written.getOctave());
}
