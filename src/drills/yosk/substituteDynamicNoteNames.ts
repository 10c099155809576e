import { NoteNaming } from "../../core/choices/NoteNaming";
import { writeMinorKeysSmall } from "../../core/texts/writeMinorKeysSmall";
import { Alteration } from "../../music/pitch/Alteration";
import { NoteName } from "../../music/pitch/NoteName";
import { nameNote } from "../../music/pitch/nameNote";
import { writeGermanicName, writeWithinSentence } from "../../music/pitch/spellForReader";

/** All that may stand between the beginning of a sentence and its first word is the mark of bold letters. */
const beginningOfSentence = /(^|[.!?]\s)(<b>)?$/;

/**
 * Puts the user's own note names into a text that holds letters in braces: "{F}[#]". Sharps and flats stay marked for
 * display, except where a language speaks them.
 */
export function substituteDynamicNoteNames(text: string, naming: NoteNaming): string {
  return fillNames(text, naming, (textBefore) => beginningOfSentence.test(textBefore));
}

/** The same for a text that becomes part of a sentence. */
export function substituteNamesWithinSentence(text: string, naming: NoteNaming): string {
  return fillNames(text, naming, () => false);
}

function fillNames(text: string, naming: NoteNaming, opensSentence: (textBefore: string) => boolean): string {
  const named = text.replace(/\{([A-G])\}/g, (_, letter: keyof typeof NoteName, place: number) => {
    const name = nameNote(NoteName[letter], Alteration.Natural, naming);
    return opensSentence(text.slice(0, place)) ? name : writeWithinSentence(name, naming);
  });
  switch (naming) {
    case NoteNaming.German:
    case NoteNaming.GermanFull:
      return speakGerman(named);
    case NoteNaming.Russian:
      return named.replaceAll("[#]", "-диез").replaceAll("[b]", "-бемоль");
    default:
      return named;
  }
}

function speakGerman(text: string): string {
  return writeMinorKeysSmall(
    text
      .replaceAll("E[b]", writeGermanicName("Es"))
      .replaceAll("A[b]", writeGermanicName("As"))
      .replaceAll("H[b]", "B")
      .replaceAll("[#]", writeGermanicName("is"))
      .replaceAll("[b]", writeGermanicName("es")),
  );
}
