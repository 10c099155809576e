import { allApps, type AppId } from "../../core/AppId";
import { debugLogging } from "../../core/build";
import { Log } from "../../core/errors/Log";
import { isOnline } from "../../core/platform";
import { DataStore } from "../../core/stores/DataStore";
import { changeSyncStatus, getSyncStatus, setShouldSyncData } from "../../core/stores/syncMarks";
import { getAppsOfSyncType, narrowSyncType, SyncType } from "../../core/SyncType";
import { sleep } from "../../core/utils/time";
import { checkForClipBoardIntegrity } from "../../training/programs/clipBoardItems";
import { isSyncDue } from "./isSyncDue";
import { syncPrograms } from "./programs/syncPrograms";
import { syncAccount } from "./syncAccount";
import { SyncError } from "./SyncError";

const { AccountOnly, Full } = SyncType;

const lockCheckIntervalMs = 100;

export interface SyncCallbacks {
  onSuccess?: () => void;
  onError?: (code: SyncError) => void;
}

/** Keeps the account and the training programs on this machine in step with the server, one sync at a time. */
export class APIHelper {
  /** Called when the running sync ends, or the last of those that wait behind it. */
  private readonly callbacks: SyncCallbacks[] = [];
  private numberOfLocks = 0;

  /** Starts a sync now, due or not, or puts it behind the running one. */
  forceSync(askedType: SyncType, callbacks: SyncCallbacks = {}, app?: AppId): void {
    const type = narrowSyncType(askedType, app);
    const { isSyncingData, currentSyncType } = getSyncStatus();
    this.callbacks.push(callbacks);
    const isCovered = type === AccountOnly || (type === Full && currentSyncType === Full);
    if (!isSyncingData) void this.syncData(type, 0);
    else if (!isCovered) setShouldSyncData(type);
  }

  /** Starts a sync when one is due. Nobody waits for it, so it fails in silence. */
  launchBackgroundSyncIfNeeded(type: SyncType, delayMs = 0): void {
    const status = getSyncStatus();
    const isPossible = DataStore.getState().user.uid > 0 && isOnline() && !status.isSyncingData;
    if (isPossible && isSyncDue(status, type, Date.now())) void this.syncData(type, delayMs);
  }

  /** Keeps syncs from changing custom programs while `edit` does. Edits may overlap: the last one to end unlocks. */
  async whileLocked<Result>(edit: () => Result | Promise<Result>): Promise<Result> {
    this.numberOfLocks++;
    try {
      return await edit();
    } finally {
      this.numberOfLocks--;
    }
  }

  async waitUntilUnlocked(): Promise<void> {
    while (this.numberOfLocks > 0) await sleep(lockCheckIntervalMs);
  }

  private async syncData(askedType: SyncType, delayMs: number): Promise<void> {
    const type = takeFromQueue(askedType);
    if (debugLogging) Log.D(`APIHelper: Starting data sync (type: ${type})...`);
    if (delayMs > 0) await sleep(delayMs);
    const error = await this.exchange(type).catch(() => SyncError.ErrorExecutingAPIRequest);
    if (error) this.finishSyncWithError(type, error);
    else this.finishSyncWithSuccess(type);
    for (const app of allApps) void checkForClipBoardIntegrity(app);
  }

  private async exchange(type: SyncType): Promise<SyncError | undefined> {
    return (await syncAccount()) ?? syncPrograms(getAppsOfSyncType(type), () => this.waitUntilUnlocked());
  }

  private finishSyncWithSuccess(type: SyncType): void {
    if (debugLogging) Log.D("APIHelper: Data sync finished with success.");
    const { lastSuccessfulSync, shouldSync } = getSyncStatus();
    const next = type === Full ? undefined : shouldSync[0];
    changeSyncStatus({
      isSyncingData: next !== undefined,
      lastSuccessfulSync: { ...lastSuccessfulSync, [type]: Date.now() },
    });
    if (next !== undefined) void this.syncData(next, 0);
    // Emptied first: a callback may ask for the next sync.
    else for (const { onSuccess } of this.callbacks.splice(0)) onSuccess?.();
  }

  /** Ends a sync that has failed. Whatever still waits stays in the queue for a later one. */
  private finishSyncWithError(type: SyncType, code: SyncError): void {
    if (debugLogging) Log.D(`APIHelper: Data sync error. Error code: ${code}`);
    changeSyncStatus({ isSyncingData: false, lastSyncError: { ...getSyncStatus().lastSyncError, [type]: Date.now() } });
    for (const { onError } of this.callbacks.splice(0)) onError?.(code);
  }
}

/** Notes that a sync begins and answers its type: a waiting one that includes what was asked for takes its place. */
function takeFromQueue(askedType: SyncType): SyncType {
  const waiting = getSyncStatus().shouldSync.filter((type) => type !== AccountOnly);
  let type = askedType === AccountOnly ? (waiting[0] ?? askedType) : askedType;
  if (waiting.includes(Full)) type = Full;
  const shouldSync = type === Full ? [] : waiting.filter((other) => other !== type);
  changeSyncStatus({ isSyncingData: true, currentSyncType: type, shouldSync });
  return type;
}
