import { closingSuperscriptTag, getNamedSymbol, openingSuperscriptTag } from "../../core/texts/displayMarkup";
import { Chord } from "./Chord";
import { ChordType } from "./ChordType";
import { Key } from "./Key";
import type { KeyMode } from "./KeyMode";
import { MusicItemNames } from "./MusicItemNames";

// Chord symbols as texts show them: what is raised is marked, and so are the accidentals, which have signs of their own.

/** The symbol without the root, and its name for whoever listens. The compact form is for symbols that stand alone. */
export function getChordMarkup(type: ChordType, isCompact = true): string {
  const symbol = markAccidentals(Chord.getName(type, openingSuperscriptTag, closingSuperscriptTag, isCompact));
  // Without a letter beside it, the ring of a diminished triad would be overlooked.
  const face = isCompact && type === ChordType.Diminished ? `<span class="ring">${symbol}</span>` : symbol;
  return getNamedSymbol(face, MusicItemNames.getChordName(type));
}

/** The roman numeral of a chord of a key. */
export function getDegreeMarkup(mode: KeyMode, isSeventhChord: boolean, index: number): string {
  return listDegreeMarkup(mode, isSeventhChord)[index] ?? "";
}

/** The roman numerals of all chords of a key. */
export function listDegreeMarkup(mode: KeyMode, isSeventhChord: boolean): string[] {
  return Key.getChordDegreesNames(mode, isSeventhChord, openingSuperscriptTag, closingSuperscriptTag).map(
    markAccidentals,
  );
}

const markAccidentals = (symbol: string) => symbol.replace(/[b#](?=\d|V)/g, "[[$&]]");
