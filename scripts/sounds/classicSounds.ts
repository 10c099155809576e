import { ClassicSoundBanks, classicOctaves, classicSemitones } from "../../src/audio/banks/ClassicSoundBanks";
import { sampleRates } from "../../src/audio/banks/sampleRates";
import { audioBase } from "../../src/core/build";
import { ClassicSoundBank } from "../../src/core/ClassicSoundBank";
import type { Sound } from "./Sound";
import type { Note } from "./synthesizer";

type Instrument = (key: number) => Partial<Note> & Pick<Note, "program">;

/** A double bass throughout: in the soundfont's own pizzicato the players are up to 60 cents apart. */
const pluckedStrings: Instrument = (key) => {
  // Between these two, the samples slide in pitch.
  const [lower, upper] = [41, 55];
  const nearest = key - lower < upper - key ? lower : upper;
  return { program: 32, heldSeconds: 0.6, sampledKey: key > lower && key < upper ? nearest : key };
};

/** The low notes of the double bass have hardly any overtones. */
const pluckedBassCutHertz = 500;

const instruments: Partial<Record<ClassicSoundBank, Instrument>> = {
  [ClassicSoundBank.Piano]: () => ({ program: 0 }),
  [ClassicSoundBank.Guitar]: () => ({ program: 27 }),
  [ClassicSoundBank.PianoVintage]: () => ({ program: 0, variation: 8 }),
  [ClassicSoundBank.Rhodes]: () => ({ program: 4 }),
  [ClassicSoundBank.Harpsichord]: () => ({ program: 6 }),
  [ClassicSoundBank.Harp]: () => ({ program: 46 }),
  [ClassicSoundBank.Strings]: () => ({ program: 48 }),
  [ClassicSoundBank.StringsPizzicato]: pluckedStrings,
};

export function listClassicSounds(bank: ClassicSoundBank): Sound[] {
  return classicOctaves.flatMap((octave) =>
    classicSemitones.map((semitone) => {
      const key = 12 * (octave + 1) + semitone;
      const files = sampleRates.map((rate) => ({
        path: ClassicSoundBanks.getFileURL(bank, rate, octave, semitone).replace(audioBase, ""),
        rate,
        frames: ClassicSoundBanks.getNumberOfFrames(bank, rate, octave, semitone),
      }));
      const seconds = files[0]!.frames / files[0]!.rate;
      return {
        note: { key, seconds, ...instruments[bank]!(key) },
        channels: ClassicSoundBanks.getChannelConfiguration(bank),
        volume: ClassicSoundBanks.getVolumeModifier(bank),
        bassCutHertz: bank === ClassicSoundBank.StringsPizzicato ? pluckedBassCutHertz : undefined,
        files,
      };
    }),
  );
}
