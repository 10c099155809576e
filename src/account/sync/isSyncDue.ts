import type { APIHelperStatus } from "../../core/stores/APIHelperStatus";
import { SyncType } from "../../core/SyncType";

const intervalMs = 15 * 60_000;
/** Spares a server that is in trouble. */
export const pauseAfterErrorMs = 5 * 60_000;

/** Whether a sync that nobody waits for should run now. */
export function isSyncDue(status: APIHelperStatus, type: SyncType, nowMs: number): boolean {
  if (isPausing(status, type, nowMs)) return false;
  const [lastSuccessMs, lastErrorMs] = readTimes(status, type, nowMs);
  return status.shouldSync.includes(type) || lastErrorMs > lastSuccessMs || nowMs - lastSuccessMs >= intervalMs;
}

/** Whether a sync of this type has just failed. A later success shows that the server is well again. */
export function isPausing(status: APIHelperStatus, type: SyncType, nowMs: number): boolean {
  const [lastSuccessMs, lastErrorMs] = readTimes(status, type, nowMs);
  return lastErrorMs > lastSuccessMs && nowMs - lastErrorMs < pauseAfterErrorMs;
}

/** When a sync that includes this type has last succeeded, and when one of this type has last failed. */
function readTimes({ lastSuccessfulSync, lastSyncError }: APIHelperStatus, type: SyncType, nowMs: number) {
  // A time that is still to come was noted while the clock was ahead, and says nothing.
  const readTime = (timeMs = 0) => (timeMs > nowMs ? 0 : timeMs);
  const lastSuccessMs = Math.max(readTime(lastSuccessfulSync[type]), readTime(lastSuccessfulSync[SyncType.Full]));
  return [lastSuccessMs, readTime(lastSyncError[type])] as const;
}
