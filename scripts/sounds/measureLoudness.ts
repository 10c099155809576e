import { getSmoothing } from "./getSmoothing";
import { soundRate } from "./soundRate";

const earSeconds = 1 / 8;
const highSoundFromHertz = 1500;
/** Adds 4 dB. */
const highSoundExtra = 0.585;

/** No sound of ours becomes louder later on. */
const judgedSeconds = 6;

/** How loud the loudest moment is. The ear takes in an eighth of a second at a time, and high sound as louder. */
export function measureLoudness(sides: readonly Float32Array[]): number {
  const smoothing = getSmoothing(highSoundFromHertz);
  const power = new Float32Array(Math.min(sides[0]!.length, judgedSeconds * soundRate));
  for (const samples of sides) {
    let low = 0;
    for (let i = 0; i < power.length; i++) {
      const sample = samples[i]!;
      low += (sample - low) * smoothing;
      power[i]! += (sample + highSoundExtra * (sample - low)) ** 2 / sides.length;
    }
  }
  let level = 0;
  let loudest = 0;
  for (const now of power) {
    level += (now - level) / (soundRate * earSeconds);
    loudest = Math.max(loudest, level);
  }
  return Math.sqrt(loudest);
}
