import { allApps } from "../core/AppId";
import { getAppDataStore } from "../core/stores/AppDataStore";
import { DataStore } from "../core/stores/DataStore";
import { TransientStore } from "../core/stores/TransientStore";
import { Utils } from "../core/utils/Utils";
import { getUserContentDatabase } from "../drills/custom/UserContentDatabase";

/** Signs the user out and clears what is theirs on this machine. The settings and the device's own data stay. */
export async function logout(): Promise<void> {
  // A running sync would write into what is being cleared.
  while (TransientStore.getState().apiHelperStatus.isSyncingData) await Utils.sleep(10);
  DataStore.dispatch({ type: "ClearUserData" });
  DataStore.dispatch({ type: "SetLastSuccessfulAPIAccountSync", payload: { timestamp: 0 } });
  for (const app of allApps) getAppDataStore(app).dispatch({ type: "ClearAllData" });
  clearSavedContent();
  TransientStore.dispatch({ type: "ResetAPIHelper" });
}

function clearSavedContent(): void {
  const { quickCustomDrillTable, freePracticeTable } = getUserContentDatabase();
  // Without the lists in the app data nothing leads to what a failure leaves behind.
  for (const table of [quickCustomDrillTable, freePracticeTable]) table.clear().catch(() => {});
}
