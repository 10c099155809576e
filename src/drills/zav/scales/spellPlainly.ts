import { Note } from "../../../music/pitch/Note";

/** For a note that no key spells: nobody would write F flat for an E there. Its octave may then be another one. */
export function spellPlainly(note: Note): Note {
  const plainNote = new Note();
  note.cloneInto(plainNote);
  plainNote.simplify();
  return plainNote;
}
