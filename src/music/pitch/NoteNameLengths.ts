import { NoteNaming } from "../../core/choices/NoteNaming";
import { Alteration } from "./Alteration";
import { allLetters, NoteName } from "./NoteName";
import { nameNote } from "./nameNote";

/** How much room the names of notes take, for screens that have to size their texts before they know the notes. */
export const NoteNameLengths = {
  /** In characters and without octave. Double alterations count only where single ones are not asked for. */
  getMaximumLength(naming: NoteNaming, withAlterations: boolean, withDoubleAlterations: boolean): number {
    // A syllable in Hangul is as wide as two letters.
    if (naming === NoteNaming.KoreanHangul) return 2;
    let alteration = Alteration.Natural;
    if (withAlterations) alteration = Alteration.Sharp;
    else if (withDoubleAlterations) alteration = Alteration.DoubleSharp;
    return Math.max(...allLetters.map((letter) => nameNote(letter, alteration, naming).length));
  },

  /** Whether a sharp is written as a sign behind the letter and not spoken, as in "Fis". */
  isUsingStandardAlterationSymbols(naming: NoteNaming): boolean {
    return nameNote(NoteName.F, Alteration.Sharp, naming).endsWith("#");
  },
};
