import type { APIHelperStatus } from "../../core/stores/APIHelperStatus";
import { SyncType } from "../../core/SyncType";

const intervalMs = 15 * 60_000;
const pauseAfterErrorMs = 5 * 60_000;

/** Whether a sync that nobody waits for should run now. */
export function isSyncDue(status: APIHelperStatus, type: SyncType, nowMs: number): boolean {
  // A time that is still to come was noted while the clock was ahead, and says nothing.
  const readTime = (timeMs = 0) => (timeMs > nowMs ? 0 : timeMs);
  const lastErrorMs = readTime(status.lastSyncError[type]);
  const { [type]: lastOfType, [SyncType.Full]: lastFull } = status.lastSuccessfulSync;
  const lastSuccessMs = Math.max(readTime(lastOfType), readTime(lastFull));
  // The pause spares a server that is in trouble. A later success shows that it no longer is.
  if (lastErrorMs > lastSuccessMs) return nowMs - lastErrorMs >= pauseAfterErrorMs;
  const isAskedFor = status.shouldSync.includes(type) || status.shouldSync.includes(SyncType.Full);
  return isAskedFor || nowMs - lastSuccessMs >= intervalMs;
}
