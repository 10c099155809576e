/** Each failure is forgotten this long after it happened, whatever has followed it. */
const FORGOTTEN_AFTER_MS = 15 * 60_000;
/** By how much the clocks of several server processes may differ. */
const CLOCK_ERROR_MS = 60_000;

/**
 * The first and the last moment at which a failure may have happened to count. A later one was noted while the clock was
 * ahead: it would keep its user out for as long as that was.
 */
export function spanOfFailures(now: Date): readonly [Date, Date] {
  return [new Date(now.getTime() - FORGOTTEN_AFTER_MS), new Date(now.getTime() + CLOCK_ERROR_MS)];
}
