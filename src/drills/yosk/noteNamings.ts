import { NoteNaming } from "../../core/choices/NoteNaming";
import { Alteration } from "../../music/pitch/Alteration";
import { allLetters, NoteName } from "../../music/pitch/NoteName";
import { nameNote } from "../../music/pitch/nameNote";
import { isSung } from "../../music/pitch/spellForReader";

const { French, Latin, Portuguese } = NoteNaming;
const { C, D, E, F, G, A, B } = NoteName;

/** Do, re and mi are ordinary words in the languages that write them in Latin letters. */
export function shouldBeDisplayedLowercase(naming: NoteNaming): boolean {
  return [French, Latin, Portuguese].includes(naming);
}

/** The seven names in the order in which they are learnt: syllables from do on, letters from A on. */
export function reciteNoteNames(naming: NoteNaming): string[] {
  const letters = isSung(naming) ? allLetters : [A, B, C, D, E, F, G];
  return letters.map((letter) => nameNote(letter, Alteration.Natural, naming));
}
