import type { APIHelperStatus } from "../../core/stores/APIHelperStatus";
import { debugLogging } from "../../core/build";
import { DataStore } from "../../core/stores/DataStore";
import { Log } from "../../core/errors/Log";
import { SyncType } from "../../core/SyncType";
import { TransientStore } from "../../core/stores/TransientStore";
import { isSyncDue } from "./isSyncDue";
import { syncAccount, SyncError } from "./syncAccount";

export interface SyncCallbacks {
  onSuccess?: () => void;
  onError?: (code: SyncError) => void;
}

/** Keeps this machine in step with the account server. What is exchanged so far is the account itself. */
export class APIHelper {
  /** Those who want to hear how the running sync ends. */
  private callbacks: SyncCallbacks[] = [];

  /** Starts a sync now. Whoever asks while one is running is answered at its end. */
  forceSync(type: SyncType.AccountOnly, callbacks: SyncCallbacks = {}): void {
    this.callbacks.push(callbacks);
    void this.syncData(type);
  }

  /** Starts a sync when one is due. Nobody waits for it, so it fails in silence. */
  launchBackgroundSyncIfNeeded(type: SyncType.AccountOnly): void {
    const isSignedIn = DataStore.getState().user.uid > 0;
    const isOffline = globalThis.navigator?.onLine === false;
    if (isSignedIn && !isOffline && isSyncDue(getStatus(), type, Date.now())) void this.syncData(type);
  }

  private async syncData(type: SyncType.AccountOnly): Promise<void> {
    if (getStatus().isSyncingData) return;
    const shouldSync = getStatus().shouldSync.filter((waiting) => waiting !== type);
    changeStatus({ isSyncingData: true, currentSyncType: type, shouldSync });
    const error = await syncAccount().catch(() => SyncError.ErrorExecutingAPIRequest);
    const outcome = error ? `error. Error code: ${error}` : "finished with success.";
    if (debugLogging) Log.D(`APIHelper: Data sync ${outcome}`);
    this.finish(type, error);
  }

  private finish(type: SyncType, error: SyncError | undefined): void {
    const member = error ? "lastSyncError" : "lastSuccessfulSync";
    changeStatus({ isSyncingData: false, [member]: { ...getStatus()[member], [type]: Date.now() } });
    // Emptied first: a callback may ask for the next sync.
    const callbacks = this.callbacks.splice(0);
    for (const { onSuccess, onError } of callbacks) {
      if (error) onError?.(error);
      else onSuccess?.();
    }
  }
}

function getStatus(): APIHelperStatus {
  return TransientStore.getState().apiHelperStatus;
}

function changeStatus(changed: Partial<APIHelperStatus>): void {
  TransientStore.dispatch({ type: "SetAPIHelperStatus", payload: { status: { ...getStatus(), ...changed } } });
}
