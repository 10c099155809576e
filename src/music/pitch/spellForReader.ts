import i18next from "i18next";
import { NoteNaming } from "../../core/choices/NoteNaming";

const { French, Latin, Portuguese, Ukrainian, Russian, Bulgarian } = NoteNaming;

/** Do, re, mi in place of letters. */
export function isSung(naming: NoteNaming): boolean {
  return [French, Latin, Portuguese, Ukrainian, Russian, Bulgarian].includes(naming);
}

/** The name of a note as it stands within a sentence: syllables are ordinary words there, letters keep their capital. */
export function writeWithinSentence(name: string, naming: NoteNaming): string {
  return isSung(naming) ? name.toLowerCase() : name;
}

/** Norwegian readers expect Fiss and Ess where German ones expect Fis and Es. */
export function writeGermanicName(name: string): string {
  return i18next.language === "nb" ? name.replaceAll("s", "ss") : name;
}
