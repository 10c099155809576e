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
  const getGain = (frame: number) => {
    // Each level was measured over a whole block, so the gain is reached in the middle of it.
    const place = Math.min(Math.max(0, frame / blockFrames - 1 / 2), gains.length - 1);
    const before = gains[Math.floor(place)]!;
    const after = gains[Math.ceil(place)]!;
    return before + (place % 1) * (after - before);
  };
  return sides.map((samples) => samples.map((sample, i) => sample * getGain(i)));
}
