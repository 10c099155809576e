import { NoteNaming } from "../../core/choices/NoteNaming";
import { writeMinorKeysSmall } from "../../core/texts/writeMinorKeysSmall";
import { Alteration } from "../../music/pitch/Alteration";
import { NoteName } from "../../music/pitch/NoteName";
import { nameNote } from "../../music/pitch/nameNote";
import { writeWithinSentence } from "../../music/pitch/spellForReader";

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

/** The systems that speak sharps and flats, and the one that has the words. */
const spokenNamings: Partial<Record<NoteNaming, NoteNaming>> = {
  [NoteNaming.German]: NoteNaming.GermanFull,
  [NoteNaming.GermanFull]: NoteNaming.GermanFull,
  [NoteNaming.DutchFull]: NoteNaming.DutchFull,
};

const alterations = { "": Alteration.Natural, "[#]": Alteration.Sharp, "[b]": Alteration.Flat };

function fillNames(text: string, naming: NoteNaming, opensSentence: (textBefore: string) => boolean): string {
  const spoken = spokenNamings[naming];
  const named = text.replace(
    /\{([A-G])\}(\[[#b]\]|)/g,
    (_, letter: keyof typeof NoteName, sign: keyof typeof alterations, place: number) => {
      if (spoken !== undefined) return nameNote(NoteName[letter], alterations[sign], spoken);
      const name = nameNote(NoteName[letter], Alteration.Natural, naming);
      return (opensSentence(text.slice(0, place)) ? name : writeWithinSentence(name, naming)) + sign;
    },
  );
  if (naming === NoteNaming.Russian) return named.replaceAll("[#]", "-диез").replaceAll("[b]", "-бемоль");
  return spoken === NoteNaming.GermanFull ? writeMinorKeysSmall(named) : named;
}
