import { NoteNaming } from "../../core/choices/NoteNaming";
import { writeMinorKeysSmall } from "../../core/texts/writeMinorKeysSmall";
import { Alteration } from "../../music/pitch/Alteration";
import { NoteName } from "../../music/pitch/NoteName";
import { nameNote } from "../../music/pitch/nameNote";

/**
 * Puts the user's own note names into a text that holds letters in braces: "{F}[#]". Sharps and flats stay marked for
 * display, except where a language speaks them.
 */
export function substituteDynamicNoteNames(text: string, naming: NoteNaming): string {
  const named = text.replace(/\{([A-G])\}/g, (_, letter: keyof typeof NoteName) =>
    nameNote(NoteName[letter], Alteration.Natural, naming),
  );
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
      .replaceAll("E[b]", "Es")
      .replaceAll("A[b]", "As")
      .replaceAll("H[b]", "B")
      .replaceAll("[#]", "is")
      .replaceAll("[b]", "es"),
  );
}
