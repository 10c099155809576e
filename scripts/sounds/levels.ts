import { soundRate } from "./soundRate";

/** So often a level is measured, or changed. */
export const levelsPerSecond = 20;
const blockFrames = soundRate / levelsPerSecond;

/** How strong a sound is from moment to moment, in decibels. */
export function measureLevels(sides: readonly Float32Array[]): number[] {
  return Array.from({ length: Math.floor(sides[0]!.length / blockFrames) }, (_, block) => {
    let power = 1e-12;
    for (const samples of sides)
      for (let i = block * blockFrames; i < (block + 1) * blockFrames; i++) power += samples[i]! ** 2;
    return 10 * Math.log10(power);
  });
}

/** Makes each of those moments louder by so many decibels, and glides from one to the next. */
export function raiseLevels(sides: readonly Float32Array[], decibels: readonly number[]): Float32Array[] {
  const gains = decibels.map((raised) => 10 ** (raised / 20));
  return sides.map((samples) => {
    const result = new Float32Array(samples.length);
    let gain = gains[0]!;
    for (let start = 0; start < samples.length; start += blockFrames) {
      const end = Math.min(start + blockFrames, samples.length);
      const step = ((gains[start / blockFrames] ?? gain) - gain) / blockFrames;
      for (let i = start; i < end; i++) {
        gain += step;
        result[i] = samples[i]! * gain;
      }
    }
    return result;
  });
}
