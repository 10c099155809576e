import type { APIHelperStatus } from "../../core/stores/APIHelperStatus";
import { SyncType } from "../../core/SyncType";

const intervalMs = 15 * 60_000;
const pauseAfterErrorMs = 5 * 60_000;

/** Whether a sync that nobody waits for should run now. */
export function isSyncDue(status: APIHelperStatus, type: SyncType, nowMs: number): boolean {
  const lastErrorMs = status.lastSyncError[type] ?? 0;
  const lastSuccessMs = Math.max(status.lastSuccessfulSync[type] ?? 0, status.lastSuccessfulSync[SyncType.Full] ?? 0);
  // The pause spares a server that is in trouble. A later success shows that it no longer is.
  if (lastErrorMs > lastSuccessMs) return nowMs - lastErrorMs >= pauseAfterErrorMs;
  const isAskedFor = status.shouldSync.includes(type) || status.shouldSync.includes(SyncType.Full);
  return isAskedFor || nowMs - lastSuccessMs >= intervalMs;
}
