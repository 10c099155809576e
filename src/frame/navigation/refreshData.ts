import { getCloudSyncManager } from "../../account/cloud/CloudSyncManager";
import { hasUnsentChanges } from "../../account/cloud/localData";
import { whenNothingSyncs } from "../../account/logout";
import { LeaderboardsManager } from "../../account/scores/LeaderboardsManager";
import { UserScoreEventsManager } from "../../account/scores/UserScoreEventsManager";
import { syncAfterChange } from "../../account/sync/syncAfterChange";
import { App } from "../../app/App";
import { allApps, type AppId } from "../../core/AppId";
import { CloudSyncStatus } from "../../core/CloudSyncStatus";
import { displaySnack } from "../../core/snacks";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { SyncType } from "../../core/SyncType";
import { getString } from "../../core/texts/getString";
import { withdrawUndoOffers } from "../../training/programs/undoOffers";

/** The apps whose refresh is under way. It tells how it ends, so whoever asks again meanwhile has what they want. */
const refreshing = new Set<AppId | undefined>();

/**
 * Refreshes everything that a "Refresh" can mean, whether it is picked in a menu, pressed in a header or typed. It also
 * sends what waits in the other apps: the user takes its one message for the state of all their work.
 */
export function refreshData(app: AppId | undefined): void {
  if (refreshing.has(app)) return;
  refreshing.add(app);
  void refreshAndTell(app).finally(() => refreshing.delete(app));
}

async function refreshAndTell(app: AppId | undefined): Promise<void> {
  const isDone = await refreshAllBut(app);
  if (!app) return;
  const cloud = getCloudSyncManager(app);
  if (isDone) {
    // Last, because it tells how it ends.
    cloud.onManualRefreshClick();
    return whenNothingSyncs(() => {});
  }
  cloud.cloudSync(true, false);
  const [text, retry] = [getString("snack_cloudsyncerror", "dialogs"), getString("dialog_retry", "dialogs")];
  displaySnack(text, retry, () => refreshData(app), "default", true);
}

/** Answers whether all of it has worked. The cloud of `app` is left out. */
async function refreshAllBut(app: AppId | undefined): Promise<boolean> {
  // A changed program would wait for their end.
  withdrawUndoOffers();
  const others = allApps.filter((other) => other !== app && hasUnsentChanges(other));
  for (const other of others) getCloudSyncManager(other).cloudSync(true, false);
  const outcomes = await Promise.all([
    syncAfterChange(App.getAPIHelper(), SyncType.Full),
    LeaderboardsManager.uploadLeaderboardScoresIfNeededAndPossible(),
    UserScoreEventsManager.uploadEventsIfNeededAndPossible(),
  ]);
  const isInCloud = (other: AppId) =>
    getAppDataStore(other).getState().cloudSyncState.lastSyncStatus === CloudSyncStatus.Success;
  return whenNothingSyncs(() => !outcomes.includes(false) && others.every(isInCloud));
}
