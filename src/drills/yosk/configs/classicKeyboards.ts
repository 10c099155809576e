import { NoteName } from "../../../music/pitch/NoteName";
import type { ClassicPlace } from "../../classicNumbering";
import type { SmartKeyboardConfiguration } from "../../custom/SmartKeyboardConfiguration";

const { C, D, E, F, G, A, B } = NoteName;

/** The ideal start is that of seven keys, unless it is named. */
type Keys = readonly [firstDrill: number, lastDrill: number, start: NoteName, idealKeys: number, idealStart?: NoteName];

/** By level and chapter. */
// prettier-ignore
const keyboards: Readonly<Record<string, readonly Keys[]>> = {
  "1.1": [[1, 3, F, 5], [4, 5, E, 6], [6, 8, G, 7], [9, 9, E, 9]],
  "1.2": [[1, 2, C, 7], [3, 4, A, 7], [9, 9, C, 10, A]],
  "1.4": [[1, 5, D, 7], [6, 11, A, 9], [12, 12, C, 14]],
  "1.5": [[1, 5, F, 7], [6, 8, B, 7]],
  "1.6": [[5, 8, E, 8]],
  "2.1": [[1, 5, F, 8], [6, 8, A, 7]],
  "2.2": [[1, 4, B, 7], [5, 8, D, 8]],
  "2.5": [[1, 6, D, 7], [7, 8, F, 7]],
  "2.6": [[1, 4, G, 7], [5, 8, B, 8]],
  "3.1": [[7, 8, E, 9, C]],
  "3.2": [[1, 4, F, 8], [5, 8, A, 8]],
  "3.4": [[1, 5, A, 7]],
  "3.5": [[1, 4, D, 7], [5, 8, F, 8]],
  "3.7": [[1, 6, B, 8], [7, 8, D, 7]],
  "3.8": [[1, 4, E, 8], [5, 8, G, 8]],
};

export const keyboardFromCToC: SmartKeyboardConfiguration = {
  sevenKeyStartingNote: C,
  idealStartingNote: C,
  idealNumberOfKeys: 8,
};

/** The keys on which the notes of a classic drill lie in one row. */
export function getClassicKeyboard({ level, chapter, drill }: ClassicPlace): SmartKeyboardConfiguration {
  const keys = keyboards[`${level}.${chapter}`]?.find(([first, last]) => drill >= first && drill <= last);
  if (!keys) return keyboardFromCToC;
  const [, , sevenKeyStartingNote, idealNumberOfKeys, idealStartingNote = sevenKeyStartingNote] = keys;
  return { sevenKeyStartingNote, idealNumberOfKeys, idealStartingNote };
}
