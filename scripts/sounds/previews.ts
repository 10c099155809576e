import { ClassicSoundBanks } from "../../src/audio/banks/ClassicSoundBanks";
import { audioBase } from "../../src/core/build";
import type { ClassicSoundBank } from "../../src/core/ClassicSoundBank";
import { soundRate } from "./soundRate";

/** A few notes of a classic bank, by which its screen introduces it. */
export interface Preview {
  path: string;
  channels: number;
  volume: number;
  notes: { path: string; startSeconds: number }[];
}

/** Low, in the middle and high. */
const octaves = [3, 4, 5];
/** A major triad, first spread out and then together over its bass. */
const arpeggio = [0, 4, 7, 12];
const chord = [-12, 0, 4, 7];
const secondsBetweenNotes = 0.5;

export function listPreviews(bank: ClassicSoundBank): Preview[] {
  return Array.from({ length: ClassicSoundBanks.getNumberOfPreviewFiles(bank) }, (_, n) => ({
    path: ClassicSoundBanks.getPreviewURL(bank, n).replace(audioBase, ""),
    channels: ClassicSoundBanks.getChannelConfiguration(bank),
    volume: ClassicSoundBanks.getVolumeModifier(bank),
    notes: [...arpeggio, ...chord].map((step, i) => {
      const semitones = 12 * octaves[n]! + step;
      const url = ClassicSoundBanks.getFileURL(bank, soundRate, Math.floor(semitones / 12), semitones % 12);
      return {
        path: url.replace(audioBase, ""),
        startSeconds: Math.min(i, arpeggio.length) * secondsBetweenNotes,
      };
    }),
  }));
}
