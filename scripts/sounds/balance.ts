import { measureLoudness } from "./measureLoudness";
import { getSmoothing } from "./getSmoothing";

/** Equally loud in both ears. Recordings lean to one side or the other, differently from key to key. */
export function centre(sides: readonly Float32Array[]): Float32Array[] {
  const together = measureLoudness(sides);
  return sides.map((samples) => {
    const gain = together / (measureLoudness([samples]) || 1);
    return samples.map((sample) => sample * gain);
  });
}

/**
 * Takes away 12 dB for each octave below a frequency. A sound that is nearly all bass is hardly heard, least of all from
 * a laptop, and would clip if it were only turned up.
 */
export function cutBass(samples: Float32Array, hertz: number): Float32Array {
  const smoothing = getSmoothing(hertz);
  const cutOnce = (before: Float32Array) => {
    let low = 0;
    return before.map((sample) => {
      low += (sample - low) * smoothing;
      return sample - low;
    });
  };
  return cutOnce(cutOnce(samples));
}
