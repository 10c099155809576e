import { randomInt } from "./chance";

/**
 * The time for a change, in milliseconds: now, unless the change before came from a device whose clock is ahead
 * (clock skew). Chance keeps two slow devices from choosing the same time.
 */
export function laterThan(previous: number, now = Date.now()): number {
  return Math.max(now, previous + 1 + randomInt(1000));
}
