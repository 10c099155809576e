import { soundRate } from "./soundRate";

/** By then, every note has been at its highest. */
const judgedSeconds = 2;

interface Attack {
  /** How high the first audible moment is, as a part of the highest one. */
  height?: number;
  /** How much of what precedes it is kept, for a beginning that is not cut off. */
  secondsBefore?: number;
}

/** Drops the silence before a note: whoever plays must not wait for it. */
export function startAtAttack(
  sides: readonly Float32Array[],
  { height = 1 / 20, secondsBefore = 0.002 }: Attack = {},
): Float32Array[] {
  const beginnings = sides.map((samples) => samples.subarray(0, judgedSeconds * soundRate));
  const peaks = beginnings.map((samples) => samples.reduce((peak, sample) => Math.max(peak, Math.abs(sample)), 0));
  const threshold = Math.max(...peaks) * height;
  const starts = beginnings.map((samples) => samples.findIndex((sample) => Math.abs(sample) > threshold));
  const first = Math.min(...starts.filter((start) => start >= 0));
  return sides.map((samples) => samples.subarray(Math.max(0, first - Math.round(secondsBefore * soundRate))));
}
