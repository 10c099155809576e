import { getCloudSyncManager } from "../../account/cloud/CloudSyncManager";
import { App } from "../../app/App";
import type { AppId } from "../../core/AppId";
import { getPath } from "../../core/appPaths";
import { getFullSyncTypeForApp, SyncType } from "../../core/SyncType";

/** Refreshes everything that a "Refresh" can mean, whether it is picked in a menu, pressed in a header or typed. */
export function refreshData(app: AppId | undefined): void {
  if (app) getCloudSyncManager(app).onManualRefreshClick();
  const isCustomTraining = app && App.getCurrentLocation()?.pathname.startsWith(getPath(app, "customtraining"));
  App.getAPIHelper().forceSync(isCustomTraining ? getFullSyncTypeForApp(app) : SyncType.AccountOnly);
}
