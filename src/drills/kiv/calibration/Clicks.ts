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
