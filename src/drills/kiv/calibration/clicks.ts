/** 66 beats a minute: easy to follow, and far enough apart that a late tap still belongs to its own click. */
export const beatNanos = Math.round(60_000_000_000 / 66);

/** A steady pulse, in nanoseconds on the clock that taps are timed with. */
export interface Clicks {
  /** The moment for which the first one is written. */
  readonly startNanos: number;
  /** How much later it is heard, as far as the engine knows. */
  readonly soundLatencyNanos: number;
  readonly count: number;
}

export function countHeardClicks({ startNanos, soundLatencyNanos }: Clicks, timeNanos: number): number {
  return Math.max(0, Math.floor((timeNanos - startNanos - soundLatencyNanos) / beatNanos) + 1);
}

/**
 * How long after the moment of a click its tap arrives, on average: the way of the sound and the user's own habit
 * together. Undefined when no tap belongs to a click.
 */
export function measureTapLatency(taps: readonly number[], clicks: Clicks): number | undefined {
  const distances: number[] = [];
  for (let click = 0; click < clicks.count; click++) {
    const written = clicks.startNanos + click * beatNanos;
    const heard = written + clicks.soundLatencyNanos;
    const distanceToHeard = (tap: number) => Math.abs(tap - heard);
    // A click has one tap, the nearest. A finger that bounces or a second key on the way down then changes nothing.
    const [tap] = taps
      .filter((time) => distanceToHeard(time) < beatNanos / 2)
      .toSorted((one, other) => distanceToHeard(one) - distanceToHeard(other));
    if (tap !== undefined) distances.push(Math.abs(tap - written));
  }
  return averageWithoutOutliers(distances);
}

/** Leaves out a fifth of the values at either end. */
function averageWithoutOutliers(values: readonly number[]): number | undefined {
  const left = Math.floor(values.length / 5);
  const kept = values.toSorted((one, other) => one - other).slice(left, values.length - left);
  if (kept.length === 0) return undefined;
  return Math.round(kept.reduce((sum, value) => sum + value, 0) / kept.length);
}
