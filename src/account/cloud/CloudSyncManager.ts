import type { AppId } from "../../core/AppId";
import {
  cloudSyncMinimumAgeSeconds,
  cloudSyncRetryDelayMs,
  cloudSyncUploadTries,
  debugLogging,
} from "../../core/build";
import { CloudSyncStatus } from "../../core/CloudSyncStatus";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";
import { Log } from "../../core/errors/Log";
import { isOnline } from "../../core/platform";
import { displaySimpleSnack, displaySnack } from "../../core/snacks";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { DataStore } from "../../core/stores/DataStore";
import { TransientStore } from "../../core/stores/TransientStore";
import { getString } from "../../core/texts/getString";
import type { TextKey } from "../../core/texts/TextKey";
import { sleep } from "../../core/utils/time";
import { checkForClipBoardIntegrity } from "../../training/programs/clipBoardItems";
import { APICloudSyncProvider, type UploadResult } from "./APICloudSyncProvider";
import type { CloudSlot } from "./CloudSlot";
import {
  getLocalData,
  hasSlotToUpload,
  markNewAnswers,
  mergeCloudDataWithLocalData,
  onCloudUpdatedWith,
} from "./localData";

type Outcome = CloudSyncStatus.Success | CloudSyncStatus.Error;

/** Keeps the slots of one app in step with the cloud. Only a sync that the user has asked for tells how it ends. */
class CloudSyncManager {
  private readonly app: AppId;
  private hasSyncedSinceStart = false;

  constructor(app: AppId) {
    this.app = app;
  }

  /** Starts a sync when one is due or forced, and none is running. */
  cloudSync(force: boolean, manual: boolean): void {
    if (this.isSyncing() || DataStore.getState().user.uid <= 0) return;
    markNewAnswers(this.app);
    if (!force && !(isOnline() && this.isDue())) return;

    this.setStatus(CloudSyncStatus.SyncInProgress, manual);
    if (!isOnline()) return this.finish(CloudSyncStatus.Error);
    this.hasSyncedSinceStart = true;
    void this.run()
      .catch((): Outcome => CloudSyncStatus.Error)
      .then((outcome) => this.finish(outcome));
  }

  onManualRefreshClick(): void {
    if (!this.isSyncing()) return this.cloudSync(true, true);
    TransientStore.dispatch({ type: "SetCloudSyncManualStatus", payload: { app: this.app, isManualSync: true } });
  }

  private isSyncing(): boolean {
    return TransientStore.getState()[this.app].cloudSyncStatus === CloudSyncStatus.SyncInProgress;
  }

  private isDue(): boolean {
    const { lastSyncStatus, lastSuccessfulSync } = getAppDataStore(this.app).getState().cloudSyncState;
    const ageSeconds = Date.now() / 1000 - lastSuccessfulSync;
    // Below zero the clock was ahead at that time, and the true age is unknown.
    const isOld = ageSeconds > cloudSyncMinimumAgeSeconds || ageSeconds < 0;
    // At its start the browser may have emptied a damaged database: the first sync brings back what was in it.
    return (
      !this.hasSyncedSinceStart || lastSyncStatus !== CloudSyncStatus.Success || isOld || hasSlotToUpload(this.app)
    );
  }

  /**
   * Fetches, merges and uploads until a fetch finds the cloud as this device has left it. A server that keeps nothing of
   * what it accepts would never show that.
   */
  private async run(): Promise<Outcome> {
    const provider = new APICloudSyncProvider(this.app);
    for (let uploads = 0; uploads < cloudSyncUploadTries; uploads++) {
      if (uploads > 1) await sleep(cloudSyncRetryDelayMs);
      const fetched = await provider.fetchCloudData();
      if (fetched.status === CloudSyncStatus.Error) return CloudSyncStatus.Error;
      const cloudData = fetched.status === CloudSyncStatus.Success ? fetched.cloudData : new Map<number, CloudSlot>();
      // A merge that fails ends the sync: an upload would replace what this device has not taken in.
      await reportFailure(ErrorType.CloudSyncDataReadError, () => mergeCloudDataWithLocalData(this.app, cloudData));
      void checkForClipBoardIntegrity(this.app);
      if (!hasSlotToUpload(this.app)) return CloudSyncStatus.Success;
      if ((await this.uploadLocalDataToTheCloud(provider)) === CloudSyncStatus.Error) return CloudSyncStatus.Error;
    }
    return CloudSyncStatus.Error;
  }

  private async uploadLocalDataToTheCloud(provider: APICloudSyncProvider): Promise<UploadResult> {
    const { app } = this;
    markNewAnswers(app);
    const state = getAppDataStore(app).getState();
    const localData = await reportFailure(ErrorType.CloudSyncGetLocalDataError, () => getLocalData(app, state));

    let result: UploadResult = CloudSyncStatus.Error;
    for (let tries = 0; result === CloudSyncStatus.Error && tries < cloudSyncUploadTries; tries++) {
      result = await provider.uploadDataToTheCloud(localData);
      if (result !== CloudSyncStatus.Success) await sleep(cloudSyncRetryDelayMs);
    }
    if (result === CloudSyncStatus.Success) {
      await reportFailure(ErrorType.CloudSyncDataUploadError, () => onCloudUpdatedWith(app, localData, state));
    } else {
      Log.W(`CloudSyncManager: ${CloudSyncStatus[result]} while trying to upload data to the cloud.`);
    }
    return result;
  }

  private finish(status: Outcome): void {
    if (debugLogging) Log.D(`CloudSyncManager: The sync of ${this.app} has ended with ${CloudSyncStatus[status]}.`);
    const isManual = TransientStore.getState()[this.app].currentCloudSyncIsManual;
    getAppDataStore(this.app).dispatch({ type: "SetLastCloudSyncStatus", payload: { status } });
    this.setStatus(CloudSyncStatus.NoSyncInProgress, false);
    if (!isManual) return;
    const say = (key: TextKey<"dialogs">) => getString(key, "dialogs");
    if (status === CloudSyncStatus.Success) displaySimpleSnack(say("snack_cloudsyncsuccess"));
    else displaySnack(say("snack_cloudsyncerror"), say("dialog_retry"), () => this.onManualRefreshClick());
  }

  private setStatus(status: CloudSyncStatus, isManualSync: boolean): void {
    TransientStore.dispatch({ type: "SetCloudSyncStatus", payload: { app: this.app, status, isManualSync } });
  }
}

/** The failure goes on to end the sync. */
async function reportFailure<Result>(type: ErrorType, step: () => Result | Promise<Result>): Promise<Result> {
  try {
    return await step();
  } catch (thrownError) {
    ErrorHandler.onError({ type, fatal: false, thrownError });
    throw thrownError;
  }
}

const managers: Partial<Record<AppId, CloudSyncManager>> = {};

export function getCloudSyncManager(app: AppId): CloudSyncManager {
  return (managers[app] ??= new CloudSyncManager(app));
}
