import { allApps, type AppId } from "../../core/AppId";
import { debugLogging } from "../../core/build";
import { Log } from "../../core/errors/Log";
import { isOnline } from "../../core/platform";
import { DataStore } from "../../core/stores/DataStore";
import { changeSyncStatus, getSyncStatus, setShouldSyncData } from "../../core/stores/syncMarks";
import { getAppsOfSyncType, getFullSyncTypeForApp, narrowSyncType, SyncType } from "../../core/SyncType";
import { sleep } from "../../core/utils/time";
import { checkForClipBoardIntegrity } from "../../training/programs/clipBoardItems";
import { isUndoOffered, withdrawUndoOffers } from "../../training/programs/undoOffers";
import { isPausing, isSyncDue, pauseAfterErrorMs } from "./isSyncDue";
import { hasUnsentPrograms } from "./programs/hasUnsentPrograms";
import { syncPrograms } from "./programs/syncPrograms";
import { syncAccount } from "./syncAccount";
import { SyncError } from "./SyncError";

const { AccountOnly, Full } = SyncType;

const checkIntervalMs = 100;
/** Joins the moves of a row. */
const pauseBetweenSendingsMs = 3000;

export interface SyncCallbacks {
  onSuccess?: () => void;
  onError?: (code: SyncError) => void;
}

/** Keeps the account and the training programs on this machine in step with the server, one sync at a time. */
export class APIHelper {
  /** Called when the running sync ends, or the last of those that wait behind it. */
  private readonly callbacks: SyncCallbacks[] = [];
  private numberOfLocks = 0;
  /** Whether somebody waits for what is in the queue. */
  private isQueueAwaited = false;
  private isRetryPlanned = false;
  /** Whether programs have changed since the last sending began. */
  private hasNews = false;
  private isSending = false;
  private pause = Promise.resolve();

  /** Starts a sync now, due or not, or puts it behind the running one. */
  forceSync(askedType: SyncType, callbacks: SyncCallbacks = {}, app?: AppId): void {
    const type = narrowSyncType(askedType, app);
    const { isSyncingData, currentSyncType } = getSyncStatus();
    this.callbacks.push(callbacks);
    changeSyncStatus({ isAwaited: true });
    const isCovered = type === AccountOnly || (type === Full && currentSyncType === Full);
    if (!isSyncingData) void this.syncData(type, 0);
    else if (!isCovered) {
      this.isQueueAwaited = true;
      setShouldSyncData(type);
    }
  }

  /** Starts a sync when one is due. Nobody waits for it, so it fails in silence. */
  launchBackgroundSyncIfNeeded(askedType: SyncType, delayMs = 0): void {
    const status = getSyncStatus();
    // A full sync that waits includes what was asked for, even if that has failed since.
    const isFullReady = status.shouldSync.includes(Full) && !isPausing(status, Full, Date.now());
    const type = isFullReady ? Full : askedType;
    if (DataStore.getState().user.uid <= 0 || status.isSyncingData) return;
    if (!isOnline() || isPausing(status, type, Date.now())) this.retryLater();
    else if (isSyncDue(status, type, Date.now())) void this.syncData(type, delayMs);
  }

  /** Sends what the user has changed in programs, throttled: at once, or a moment after the change before. */
  sendSoon(): void {
    this.hasNews = true;
    if (!this.isSending) void this.sendNews();
  }

  /** For a window that is about to close: sends what still waits, and answers whether that has ended, well or not. */
  finishSending(): boolean {
    withdrawUndoOffers();
    // Syncs have passed over what could still be undone.
    if (this.hasNews) setShouldSyncData(Full);
    this.hasNews = false;
    const isOfPrograms = (type: SyncType) => type !== AccountOnly;
    for (const type of getSyncStatus().shouldSync.filter(isOfPrograms)) this.launchBackgroundSyncIfNeeded(type);
    const { isSyncingData, currentSyncType, shouldSync } = getSyncStatus();
    return !isSyncingData || ![currentSyncType, ...shouldSync].some(isOfPrograms);
  }

  /** Sends what has not been sent yet, also when the suite last ran. */
  async sendUnsentPrograms(): Promise<void> {
    if (DataStore.getState().user.uid <= 0) return;
    for (const app of allApps) {
      if (!(await hasUnsentPrograms(app))) continue;
      setShouldSyncData(Full, app);
      this.launchBackgroundSyncIfNeeded(getFullSyncTypeForApp(app));
    }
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
    while (this.numberOfLocks > 0) await sleep(checkIntervalMs);
  }

  private async sendNews(): Promise<void> {
    this.isSending = true;
    tellHost("sendingstart");
    try {
      while (this.hasNews) {
        await this.pause;
        // A running sync may already have passed the program, and nobody hears of a deletion that can still be undone.
        while (getSyncStatus().isSyncingData || isUndoOffered()) await sleep(checkIntervalMs);
        this.hasNews = false;
        this.pause = sleep(pauseBetweenSendingsMs);
        await this.sendUnsentPrograms();
        while (getSyncStatus().isSyncingData) await sleep(checkIntervalMs);
      }
    } finally {
      this.isSending = false;
      tellHost("sendingend");
    }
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
    changeSyncStatus({ lastSuccessfulSync: { ...getSyncStatus().lastSuccessfulSync, [type]: Date.now() } });
    const status = getSyncStatus();
    const isNext = (waiting: SyncType) => this.isQueueAwaited || !isPausing(status, waiting, Date.now());
    const next = type === Full ? undefined : status.shouldSync.find(isNext);
    changeSyncStatus({ isSyncingData: next !== undefined });
    if (next !== undefined) void this.syncData(next, 0);
    else for (const { onSuccess } of this.takeCallbacks()) onSuccess?.();
  }

  /** Ends a sync that has failed. It goes back into the queue, to whatever else waits for a later one. */
  private finishSyncWithError(type: SyncType, code: SyncError): void {
    if (debugLogging) Log.D(`APIHelper: Data sync error. Error code: ${code}`);
    changeSyncStatus({ isSyncingData: false, lastSyncError: { ...getSyncStatus().lastSyncError, [type]: Date.now() } });
    if (code !== SyncError.NoUser) {
      setShouldSyncData(type);
      this.retryLater();
    }
    for (const { onError } of this.takeCallbacks()) onError?.(code);
  }

  /** Before any is called: a callback may ask for the next sync. */
  private takeCallbacks(): SyncCallbacks[] {
    this.isQueueAwaited = false;
    changeSyncStatus({ isAwaited: false });
    return this.callbacks.splice(0);
  }

  /** In case the user stays where they are, or never opens custom training again. */
  private retryLater(): void {
    if (this.isRetryPlanned) return;
    this.isRetryPlanned = true;
    setTimeout(() => {
      this.isRetryPlanned = false;
      void this.sendUnsentPrograms();
    }, pauseAfterErrorMs);
  }
}

/**
 * Notes that a sync begins and answers its type: a waiting one that includes what was asked for takes its place, unless
 * it has just failed.
 */
function takeFromQueue(askedType: SyncType): SyncType {
  const status = getSyncStatus();
  const waiting = status.shouldSync.filter((type) => type !== AccountOnly);
  const ready = waiting.filter((type) => !isPausing(status, type, Date.now()));
  let type = askedType === AccountOnly ? (ready[0] ?? askedType) : askedType;
  if (ready.includes(Full)) type = Full;
  const shouldSync = type === Full ? [] : waiting.filter((other) => other !== type);
  changeSyncStatus({ isSyncingData: true, currentSyncType: type, shouldSync });
  return type;
}

/** The host asks a page whether its window can close only between these two events. */
function tellHost(event: "sendingstart" | "sendingend"): void {
  globalThis.dispatchEvent?.(new Event(event));
}
