import type { NoteNaming } from "../../core/choices/NoteNaming";
import { closingAlterationTag, openingAlterationTag } from "../../core/texts/displayMarkup";
import type { Note } from "../../music/pitch/Note";
import { writeWithinSentence } from "../../music/pitch/spellForReader";

/** The name of a note as the texts of a drill show it, with its accidental raised. */
export function describeNote(note: Note, naming: NoteNaming): string {
  return note.getNameForLanguage(naming, false, openingAlterationTag, closingAlterationTag);
}

/** The same as a part of a question. */
export function describeNoteInQuestion(note: Note, naming: NoteNaming): string {
  return writeWithinSentence(describeNote(note, naming), naming);
}

/** What is written so far of an answer. */
export function describeWrittenNotes(notes: readonly Note[], naming: NoteNaming): string {
  return `${notes.map((note) => describeNote(note, naming)).join(", ")}…`;
}

/** The right notes. Those that were written otherwise are in bold. */
export function describeRightNotes(notes: readonly Note[], written: readonly Note[], naming: NoteNaming): string {
  return notes
    .map((note, place) => {
      const name = describeNote(note, naming);
      return written[place]?.equals(note) ? name : `<b>${name}</b>`;
    })
    .join(" ");
}
