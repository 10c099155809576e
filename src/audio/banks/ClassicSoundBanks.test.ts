import { expect, test } from "vitest";
import { classicSoundBanks, ClassicSoundBank } from "../../core/ClassicSoundBank";
import { ClassicSoundBanks, classicOctaves, classicSemitones } from "./ClassicSoundBanks";
import { sampleRates } from "./sampleRates";

test.each(sampleRates)(
  "at %i samples a second, the files of each bank are together as large as it is said to be",
  (rate) => {
    for (const bank of classicSoundBanks) {
      const bytesPerFrame = 2 * ClassicSoundBanks.getChannelConfiguration(bank);
      const sizes = classicOctaves.flatMap((octave) =>
        classicSemitones.map(
          (semitone) => 44 + bytesPerFrame * ClassicSoundBanks.getNumberOfFrames(bank, rate, octave, semitone),
        ),
      );
      expect(sizes.reduce((sum, size) => sum + size)).toBe(ClassicSoundBanks.getFileSize(bank, rate));
      expect(Math.min(...sizes)).toBeGreaterThan(bytesPerFrame * rate);
    }
  },
);

test("sizes are told in megabytes, with no more places than asked for", () => {
  expect(ClassicSoundBanks.getFileSizeAsMB(ClassicSoundBank.Piano, 48000, 1)).toBe(133.8);
  expect(ClassicSoundBanks.getFileSizeAsMB(ClassicSoundBank.StringsPizzicato, 44100, 1)).toBe(22.8);
});
