/*
 * Turns a letter and an alteration into the name that a naming system gives the note. Hangul has a
 * finished syllable for each pair and is dealt with first; the other systems start from the name
 * of the natural note and add a vowel, a spoken ending or a sign. Only names with signs use
 * `prefix` and `suffix`.
 */
import { NoteNaming } from "../../core/choices/NoteNaming";
import { Alteration } from "./Alteration";
import { NoteName } from "./NoteName";
import { writeGermanicName } from "./spellForReader";

const englishLetters = "C D E F G A B";
/**
 * Differs from the English row in the last place only: H stands for `NoteName.B`.
 */
const germanLetters = "C D E F G A H";

/** The natural notes from C to B. */
const syllables: Readonly<Record<Exclude<NoteNaming, NoteNaming.KoreanHangul>, string>> = {
  [NoteNaming.English]: englishLetters,
  [NoteNaming.French]: "Do Ré Mi Fa Sol La Si",
  [NoteNaming.German]: germanLetters,
  [NoteNaming.GermanFull]: germanLetters,
  [NoteNaming.DutchFull]: englishLetters,
  [NoteNaming.Latin]: "Do Re Mi Fa Sol La Si",
  [NoteNaming.Portuguese]: "Dó Ré Mi Fá Sol Lá Si",
  [NoteNaming.Ukrainian]: "До Ре Мі Фа Соль Ля Сі",
  [NoteNaming.Russian]: "До Ре Ми Фа Соль Ля Си",
  [NoteNaming.Bulgarian]: "До Ре Ми Фа Сол Ла Си",
  [NoteNaming.KoreanAlphabet]: "D R M B S G N",
};

const signs: Readonly<Record<Alteration, string>> = {
  [Alteration.DoubleFlat]: "bb",
  [Alteration.Flat]: "b",
  [Alteration.Natural]: "",
  [Alteration.Sharp]: "#",
  [Alteration.DoubleSharp]: "##",
};

const germanicEndings: Readonly<Record<Alteration, string>> = {
  [Alteration.DoubleFlat]: "eses",
  [Alteration.Flat]: "es",
  [Alteration.Natural]: "",
  [Alteration.Sharp]: "is",
  [Alteration.DoubleSharp]: "isis",
};

/** Note names in which speakers run letter and ending together. The German B flat has a letter to itself. */
const contractions: Readonly<Record<string, string>> = {
  Ees: "Es",
  Eeses: "Eses",
  Aes: "As",
  Aeses: "Asas",
  Hes: "B",
};

const koreanVowels: Readonly<Record<Alteration, string>> = {
  [Alteration.DoubleFlat]: "o",
  [Alteration.Flat]: "e",
  [Alteration.Natural]: "a",
  [Alteration.Sharp]: "i",
  [Alteration.DoubleSharp]: "u",
};

/** One syllable for letter and alteration together, from C to B. */
const hangul: Readonly<Record<Alteration, string>> = {
  [Alteration.DoubleFlat]: "도로모보소고노",
  [Alteration.Flat]: "데레메베세게네",
  [Alteration.Natural]: "다라마바사가나",
  [Alteration.Sharp]: "디리미비시기니",
  [Alteration.DoubleSharp]: "두루무부수구누",
};

/** The name of a note without its octave. `prefix` and `suffix` enclose its sign, if it has one. */
export function nameNote(
  letter: NoteName,
  alteration: Alteration,
  naming: NoteNaming,
  prefix = "",
  suffix = "",
): string {
  // Letters count from 1 and characters from 0, so F sharp reads position 3 of its row, "비".
  // Returning here also narrows the type of `naming`, as `syllables` has no entry for Hangul.
  if (naming === NoteNaming.KoreanHangul) return hangul[alteration].charAt(letter - 1);
  const syllable = syllables[naming].split(" ")[letter - 1]!;
  switch (naming) {
    case NoteNaming.KoreanAlphabet:
      // F sharp becomes "B" and "i", that is "Bi".
      return syllable + koreanVowels[alteration];
    case NoteNaming.GermanFull:
    case NoteNaming.DutchFull: {
      const name = syllable + germanicEndings[alteration];
      // German B flat goes from "Hes" to "B", while "Heses" is not listed and stays as it is.
      const spoken = contractions[name] ?? name;
      // Dutch names skip the doubling of s, which depends on the reader's language.
      return naming === NoteNaming.GermanFull ? writeGermanicName(spoken) : spoken;
    }
    default: {
      // Leaving early keeps `prefix` and `suffix` from enclosing an empty sign.
      if (alteration === Alteration.Natural) return syllable;
      // Holds for the single flat alone: B flat is written "Bb", B double flat keeps its H as
      // "Hbb".
      const isGermanBFlat = naming === NoteNaming.German && letter === NoteName.B && alteration === Alteration.Flat;
      return (isGermanBFlat ? "B" : syllable) + prefix + signs[alteration] + suffix;
    }
  }
}
