import { Alteration } from "../../../music/pitch/Alteration";
import { KeyMode } from "../../../music/pitch/KeyMode";
import { Note } from "../../../music/pitch/Note";
import { NoteName } from "../../../music/pitch/NoteName";
import { drawUntil } from "../../../core/utils/drawUntil";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { OctaveRange } from "../ZAVDrillConfig";

const numberOfLetters = 7;
/** The number of different tonics. They cover every semitone but one, with keys of few accidentals. */
const numberOfTonics = 11;

const alteredTonics: Readonly<Record<KeyMode, ReadonlyMap<NoteName, Alteration>>> = {
  [KeyMode.Major]: new Map([
    [NoteName.D, Alteration.Flat],
    [NoteName.E, Alteration.Flat],
    [NoteName.A, Alteration.Flat],
    [NoteName.B, Alteration.Flat],
  ]),
  [KeyMode.Minor]: new Map([
    [NoteName.C, Alteration.Sharp],
    [NoteName.F, Alteration.Sharp],
    [NoteName.G, Alteration.Sharp],
    [NoteName.B, Alteration.Flat],
  ]),
};

/** The tonic of the next key. All of them come before one comes again, and none comes twice in a row. */
export function drawTonic(
  mode: KeyMode,
  previous: readonly Note[],
  { octave1, octave2 }: OctaveRange,
  randomInt: RandomInt,
): Note {
  const avoided = previous.slice(-(previous.length % numberOfTonics || 1));
  return drawUntil(
    () => {
      const letter: NoteName = NoteName.C + randomInt(numberOfLetters);
      const altered = randomInt(2) === 0 ? undefined : alteredTonics[mode].get(letter);
      return new Note(letter, altered, octave1 + randomInt(octave2 - octave1 + 1));
    },
    (tonic) => avoided.every((other) => !other.equals(tonic)),
  )!;
}
