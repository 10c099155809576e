import { centre, cutBass } from "./balance";
import { evenDecay } from "./evenDecay";
import { measureLoudness } from "./measureLoudness";
import { measureTuning } from "./measureTuning";
import { resample } from "./resample";
import type { Sound, SoundFile } from "./Sound";
import { drumKit, playNote, synthesizerRate } from "./synthesizer";

/** Played at the volume of its bank, every sound is as loud as this. Four notes together still do not clip. */
const wantedLoudness = 0.056;
const highestPeak = 0.97;

const fadeInSeconds = 0.0005;
/** The app fades a note out as long as its release fades in. */
const releaseFadeInSeconds = 0.016;
const heldBeforeReleaseSeconds = 0.1;

/** Parts of the peak: what begins a sound, and below what it has ended. */
const attackHeight = 1 / 20;
const silentHeight = 1 / 300;

/** The sides of each file of a sound: in tune, as loud as all others, from its first audible moment on. */
export async function recordSound(sound: Sound): Promise<Float32Array[][]> {
  const { note, channels, volume, levelAfterSecond, accentDecibels = 0, bassCutHertz, isRelease, files } = sound;
  const play = async (change = {}) => {
    // For mono one microphone is enough: in the sum of two, some partials would cancel.
    const played = centre((await playNote({ ...note, ...change })).slice(0, channels), synthesizerRate);
    return bassCutHertz ? played.map((samples) => cutBass(samples, synthesizerRate, bassCutHertz)) : played;
  };
  const natural = await play({ seconds: note.seconds + 0.2 });
  const struck = levelAfterSecond ? evenDecay(natural, synthesizerRate, levelAfterSecond) : natural;
  const heights = measureHeights(struck);
  const peak = heights.reduce((highest, height) => Math.max(highest, height));
  if (peak === 0) throw new Error(`The soundfont is silent at key ${note.key} of program ${note.program}`);
  const loudness = wantedLoudness * 10 ** (accentDecibels / 20);
  const gain = Math.min(highestPeak / peak, loudness / (volume * measureLoudness(struck, synthesizerRate)));
  const cents = note.program === drumKit ? 0 : measureTuning(firstSecond(struck), synthesizerRate, note.key);

  const sides = isRelease ? await play({ heldSeconds: heldBeforeReleaseSeconds, seconds: 1 }) : struck;
  const fadeInSecondsHere = isRelease ? releaseFadeInSeconds : fadeInSeconds;
  const start = isRelease
    ? heldBeforeReleaseSeconds * synthesizerRate
    : heights.findIndex((height) => height > peak * attackHeight) - fadeInSecondsHere * synthesizerRate;
  const end = measureHeights(sides).findLastIndex((height) => height > peak * silentHeight);

  return files.map(({ rate, frames }: SoundFile) => {
    // A note that is sharp is read more slowly.
    const step = (synthesizerRate / rate) * 2 ** (-cents / 1200);
    const length = frames ?? Math.floor((end - start) / step);
    return sides.map((samples) => fade(resample(samples, start, step, length), gain, fadeInSecondsHere * rate));
  });
}

const firstSecond = (sides: readonly Float32Array[]) => sides.map((samples) => samples.subarray(0, synthesizerRate));

/** Of both sides together, at each moment. */
function measureHeights([left, right = left]: readonly Float32Array[]): Float32Array {
  return left!.map((sample, at) => Math.max(Math.abs(sample), Math.abs(right![at]!)));
}

/** Begins and ends at zero; the last quarter dies away. */
function fade(samples: Float32Array, gain: number, fadeInFrames: number): Float32Array {
  const last = samples.length - 1;
  const fadeOutStart = (3 / 4) * last;
  for (let i = 0; i <= last; i++) {
    samples[i]! *= gain;
    if (i < fadeInFrames) samples[i]! *= i / fadeInFrames;
    if (i > fadeOutStart) samples[i]! *= Math.sin((2 * Math.PI * (last - i)) / last) ** 2;
  }
  return samples;
}
