import { measureLoudness } from "./measureLoudness";
import { soundRate } from "./soundRate";

/** Played at the volume of its bank, every sound is as loud as this. Five notes together still do not clip. */
const wantedLoudness = 0.056;
/** No sample is higher, and peaks are rounded off from a little more than half of it on, as an amplifier does. */
const highestPeak = 0.9;
const roundedFrom = 0.6 * highestPeak;

const fadeOutSeconds = 0.5;
/** The most of a short sound that fades, as a part of its length. */
const longestFadeOutPart = 1 / 5;

interface Finish {
  /** At which the apps play the sound. */
  volume: number;
  /** By how much it is louder than all other sounds. */
  accentDecibels?: number;
  fadeInSeconds?: number;
}

/** Makes a sound as loud as all others, and lets it begin and end at zero. Changes the samples that it is given. */
export function finishSound(sides: readonly Float32Array[], finish: Finish): void {
  const { volume, accentDecibels = 0, fadeInSeconds = 0.001 } = finish;
  const frames = sides[0]!.length;
  const gain = (wantedLoudness * 10 ** (accentDecibels / 20)) / (volume * measureLoudness(sides));
  const fadeIn = fadeInSeconds * soundRate;
  const fadeOut = Math.min(fadeOutSeconds * soundRate, frames * longestFadeOutPart);
  for (const samples of sides) {
    for (let i = 0; i < frames; i++) samples[i] = roundPeak(gain * samples[i]!);
    for (let i = 0; i < fadeIn; i++) samples[i]! *= i / fadeIn;
    for (let left = 0; left < fadeOut; left++)
      samples[frames - 1 - left]! *= Math.sin((Math.PI * left) / (2 * fadeOut)) ** 2;
  }
}

function roundPeak(sample: number): number {
  const excess = Math.abs(sample) - roundedFrom;
  if (excess <= 0) return sample;
  const room = highestPeak - roundedFrom;
  return Math.sign(sample) * (roundedFrom + room * Math.tanh(excess / room));
}
