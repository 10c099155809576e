import type { AppId } from "../core/AppId";
import { getFullSyncTypeForApp } from "../core/SyncType";
import { isInEditMode, setEditMode } from "../training/programs/editMode";
import { App } from "./App";

/** Lets the cards come to rest first. */
const syncDelayMs = 300;

/** What was changed in edit mode is sent when it ends. */
export function switchEditMode(app: AppId): void {
  setEditMode(app, !isInEditMode(app));
  if (!isInEditMode(app)) App.getAPIHelper().launchBackgroundSyncIfNeeded(getFullSyncTypeForApp(app), syncDelayMs);
}
