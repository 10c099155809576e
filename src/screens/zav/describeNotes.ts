import type { NoteNaming } from "../../core/choices/NoteNaming";
import { closingAlterationTag, openingAlterationTag } from "../../core/texts/displayMarkup";
import type { Note } from "../../music/pitch/Note";
import { writeWithinSentence } from "../../music/pitch/spellForReader";

/** The name of a note as the texts of a drill show it, with its accidental raised. */
export function describeNote(note: Note, naming: NoteNaming): string {
  return note.getNameForLanguage(naming, false, openingAlterationTag, closingAlterationTag);
}

/** The same within a sentence. */
export function describeNoteInSentence(note: Note, naming: NoteNaming): string {
  return writeWithinSentence(describeNote(note, naming), naming);
}

/** Names the notes of an answer that is still being written. */
export function describeWrittenNotes(notes: readonly Note[], naming: NoteNaming): string {
  return `${notes.map((note) => describeNote(note, naming)).join(", ")}…`;
}

/** The right notes. Those that were written otherwise are in bold. */
export function describeRightNotes(notes: readonly Note[], written: readonly Note[], naming: NoteNaming): string {
  return notes
    .map((note, place) => {
      const name = describeNoteInSentence(note, naming);
      return written[place]?.equals(note) ? name : `<b>${name}</b>`;
    })
    .join(" ");
}
