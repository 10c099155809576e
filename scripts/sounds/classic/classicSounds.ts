/*
 * Lists the sound files of a bank, one for each semitone of each octave, and the lengths they have
 * at other sample rates. Paths, lengths and volumes come from ClassicSoundBanks, which the apps'
 * own code provides. Listing makes no sound: a note is played and finished only when its record
 * method is called.
 */
import { ClassicSoundBanks, classicOctaves, classicSemitones } from "../../../src/audio/banks/ClassicSoundBanks";
import { sampleRates } from "../../../src/audio/banks/sampleRates";
import { audioBase } from "../../../src/core/build";
import { classicSoundBanks, type ClassicSoundBank } from "../../../src/core/ClassicSoundBank";
import { finishSound } from "../finishSound";
import type { Sound } from "../Sound";
import { soundRate } from "../soundRate";
import { chooseRecordings } from "./chooseRecordings";
import { instruments } from "./instruments";
import { playClassicNote } from "./playClassicNote";

export function listClassicSounds(bank: ClassicSoundBank): Sound[] {
  return classicOctaves.flatMap((octave) =>
    classicSemitones.map((semitone) => {
      // Octave 4 and semitone 0 give 12 * 5 + 0 = 60, which is C4 in MIDI.
      const key = 12 * (octave + 1) + semitone;
      const frames = ClassicSoundBanks.getNumberOfFrames(bank, soundRate, octave, semitone);
      const volume = ClassicSoundBanks.getVolumeModifier(bank);
      return {
        path: ClassicSoundBanks.getFileURL(bank, soundRate, octave, semitone).replace(audioBase, ""),
        volume,
        frames,
        source: `${ClassicSoundBanks.getCodeName(bank)} ${findRecordedKey(bank, key)}`,
        async record() {
          const sides = await playClassicNote({ bank, key, seconds: frames / soundRate });
          finishSound(sides, { volume });
          return sides;
        },
      };
    }),
  );
}

/** How many frames each file has at the other rate, which the program that serves the sounds converts them to. */
export function listConvertedLengths(): Record<string, number> {
  const rates = sampleRates.filter((rate) => rate !== soundRate);
  // Each flatMap removes one level of nesting and the inner map none, so pairs of path and length
  // remain for Object.fromEntries.
  const lengths = classicSoundBanks.flatMap((bank) =>
    rates.flatMap((rate) =>
      classicOctaves.flatMap((octave) =>
        classicSemitones.map((semitone) => [
          ClassicSoundBanks.getFileURL(bank, rate, octave, semitone).replace(audioBase, ""),
          ClassicSoundBanks.getNumberOfFrames(bank, rate, octave, semitone),
        ]),
      ),
    ),
  );
  return Object.fromEntries(lengths) as Record<string, number>;
}

/** The key whose recording a note is made of, first of all. */
function findRecordedKey(bank: ClassicSoundBank, key: number): number {
  const instrument = instruments[bank]!;
  // A computed note is its own source. With recordings at 60 and 64, key 63 belongs to 64, but to
  // 60 if the instrument is bowed, because the lower of two blended recordings comes first.
  return "pluck" in instrument ? key : chooseRecordings(instrument, key)[0]!.recordedKey;
}
