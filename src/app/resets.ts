import { getAppDataStore } from "../core/stores/AppDataStore";
import type { AppId } from "../core/AppId";
import { CloudSlotResetType } from "../core/stores/CloudSyncState";
import { SlotNumber } from "../core/stores/SlotNumber";
import { QuickCustomDrillsHelper } from "../drills/custom/QuickCustomDrillsHelper";

const { Whereabouts, Progress, QuickDrills } = SlotNumber;

// What the user can start afresh in the settings of an app. The cloud carries each reset to the other devices.

export function resetTutorials(app: AppId): void {
  getAppDataStore(app).dispatch({ type: "ResetTutorials", payload: { app } });
}

export function resetScoresAndStars(app: AppId): void {
  reset(app, CloudSlotResetType.ScoresAndStars);
}

export function resetProgression(app: AppId): void {
  reset(app, CloudSlotResetType.Progression);
}

function reset(app: AppId, kind: CloudSlotResetType): void {
  const store = getAppDataStore(app);
  const { ScoresAndStars } = CloudSlotResetType;
  store.dispatch({ type: "SetCloudSyncSlotShouldBeReset", payload: { slot: Whereabouts, value: ScoresAndStars } });
  store.dispatch({ type: "SetCloudSyncSlotShouldBeReset", payload: { slot: Progress, value: kind } });
  // Last: the name of a reset follows from the results that it deletes.
  store.dispatch({ type: "Reset", payload: { deleteProgression: kind === CloudSlotResetType.Progression } });
}

export async function resetCustomDrills(app: AppId): Promise<void> {
  const store = getAppDataStore(app);
  store.dispatch({ type: "ResetCustomDrills" });
  const value = CloudSlotResetType.ScoresAndStars;
  store.dispatch({ type: "SetCloudSyncSlotShouldBeReset", payload: { slot: QuickDrills, value } });
  try {
    await QuickCustomDrillsHelper.cleanUp(app);
  } catch {
    // The list no longer names them, so what stays behind is never seen.
  }
}
