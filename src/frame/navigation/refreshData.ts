import { App } from "../../app/App";
import type { AppId } from "../../core/AppId";
import { AppUtils } from "../../core/AppUtils";
import { getFullSyncTypeForApp, SyncType } from "../../core/SyncType";

/** What every "Refresh" does, whether it is picked in a menu, pressed in a header or typed. */
export function refreshData(app: AppId | undefined): void {
  if (app) App.getCloudSyncManager(app).onManualRefreshClick();
  const isCustomTraining =
    app && App.getCurrentLocation()?.pathname.startsWith(AppUtils.getPath(app, "customtraining"));
  App.getAPIHelper().forceSync(isCustomTraining ? getFullSyncTypeForApp(app) : SyncType.AccountOnly);
}
