/** The wall clock, in whole milliseconds since 1970. */
export function currentTimeMilliseconds(): number {
  return Date.now();
}

/** The page's own clock, which never jumps. */
export function uptimeMilliseconds(): number {
  return Math.round(performance.now());
}

/** The same clock in nanoseconds, as the audio engines count. */
export function nanoTime(): number {
  return toNanos(performance.now());
}

/** For the time stamp of an event, which is on that clock too: when the hand came down, however busy the page was. */
export function toNanos(timeMs: number): number {
  return Math.round(timeMs * 1_000_000);
}

export function sleep(ms: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, ms));
}
