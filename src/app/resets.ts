import { getAppDataStore } from "../core/stores/AppDataStore";
import type { AppId } from "../core/AppId";
import { CloudSlotResetType } from "../core/stores/CloudSyncState";
import { getUserContentDatabase } from "../drills/custom/UserContentDatabase";

// What the user can start afresh in the settings of an app. The cloud carries each reset to the other devices.

export function resetTutorials(app: AppId): void {
  const store = getAppDataStore(app);
  store.dispatch({ type: "ResetTutorials", payload: { app } });
  store.dispatch({ type: "SetMustResetDisplayOnceItems", payload: { value: true } });
  store.dispatch({ type: "RemoveCloudSyncSlotDataUID", payload: { app, slot: 0 } });
}

export function resetScoresAndStars(app: AppId): void {
  reset(app, CloudSlotResetType.ScoresAndStars);
}

export function resetProgression(app: AppId): void {
  reset(app, CloudSlotResetType.Progression);
}

function reset(app: AppId, kind: CloudSlotResetType): void {
  const store = getAppDataStore(app);
  store.dispatch({ type: "Reset", payload: { deleteProgression: kind === CloudSlotResetType.Progression } });
  const { ScoresAndStars } = CloudSlotResetType;
  store.dispatch({ type: "SetCloudSyncSlotShouldBeReset", payload: { slot: 0, value: ScoresAndStars } });
  store.dispatch({ type: "SetCloudSyncSlotShouldBeReset", payload: { slot: 1, value: kind } });
}

export async function resetCustomDrills(app: AppId): Promise<void> {
  const store = getAppDataStore(app);
  store.dispatch({ type: "ResetCustomDrills" });
  store.dispatch({ type: "RemoveCloudSyncSlotDataUID", payload: { app, slot: 2 } });
  const value = CloudSlotResetType.ScoresAndStars;
  store.dispatch({ type: "SetCloudSyncSlotShouldBeReset", payload: { slot: 2, value } });
  try {
    await getUserContentDatabase().quickCustomDrillTable.where("id").startsWith(`${app}-`).delete();
  } catch {
    // The list no longer names them, so what stays behind is never seen.
  }
}
