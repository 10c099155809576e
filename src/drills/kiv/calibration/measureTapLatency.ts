import { debugLogging } from "../../../core/build";
import { Log } from "../../../core/errors/Log";
import { beatNanos, type Clicks } from "./Clicks";

/**
 * The average distance of the taps from the moments for which their clicks are written: the way of the sound and the
 * user's own habit together. Undefined when no tap belongs to a click.
 */
export function measureTapLatency(taps: readonly number[], clicks: Clicks): number | undefined {
  const distances: number[] = [];
  for (let click = 0; click < clicks.count; click++) {
    const written = clicks.startNanos + click * beatNanos;
    const heard = written + clicks.soundLatencyNanos;
    const distanceToHeard = (tap: number) => Math.abs(tap - heard);
    // A click has one tap, the nearest: a finger that bounces, or two keys pressed at once, must not count for the next.
    const [tap] = taps
      .filter((time) => distanceToHeard(time) < beatNanos / 2)
      .toSorted((one, other) => distanceToHeard(one) - distanceToHeard(other));
    if (tap === undefined) continue;
    const distance = Math.abs(tap - written);
    if (debugLogging) Log.D(`User input. Beat = ${click + 1}, delta = ${distance}`);
    distances.push(distance);
  }
  return averageWithoutOutliers(distances);
}

/** Leaves out a fifth of the values at either end. */
function averageWithoutOutliers(values: readonly number[]): number | undefined {
  const outliers = Math.floor(values.length / 5);
  const kept = values.toSorted((one, other) => one - other).slice(outliers, values.length - outliers);
  if (kept.length === 0) return undefined;
  return Math.round(kept.reduce((sum, value) => sum + value, 0) / kept.length);
}
