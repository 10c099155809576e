import type { AppDataState } from "../../core/stores/AppDataState";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import type { AppId } from "../../core/AppId";
import { announceProgress } from "../achievements/announceProgress";

/** Changes what the user has reached, and tells what that has unlocked. */
export function changeProgress(
  app: AppId,
  type: "SetDrillStats" | "UpdateAchievementsData",
  change: (state: AppDataState) => void,
): void {
  const store = getAppDataStore(app);
  const before = store.getState();
  store.dispatch({ type, change });
  announceProgress(app, before, store.getState());
}
