import { useEffect } from "react";
import { App } from "../../../app/App";
import type { AppId } from "../../../core/AppId";
import { getFullSyncTypeForApp } from "../../../core/SyncType";
import { getCustomProgramHelper } from "../../../training/programs/customProgramHelpers";
import { isInEditMode } from "../../../training/programs/editMode";

/** Syncs the app's programs when a screen opens, if that is due and the user is not editing them. */
export function useProgramSync(app: AppId): void {
  useEffect(() => {
    if (!getCustomProgramHelper(app, false) || isInEditMode(app)) return;
    App.getAPIHelper().launchBackgroundSyncIfNeeded(getFullSyncTypeForApp(app));
  }, [app]);
}
