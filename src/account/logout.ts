import { allApps } from "../core/AppId";
import { CloudSyncStatus } from "../core/CloudSyncStatus";
import { closeOffers } from "../core/snacks";
import { getAppDataStore } from "../core/stores/AppDataStore";
import { DataStore } from "../core/stores/DataStore";
import { TransientStore } from "../core/stores/TransientStore";
import { sleep } from "../core/utils/time";
import { getUserContentDatabase } from "../drills/custom/UserContentDatabase";
import { clearCustomProgramsLocalData } from "../training/programs/customProgramHelpers";
import { getCloudDataDatabase } from "./cloud/CloudDataDatabase";

/**
 * Signs the user out and clears what is theirs on this machine, sent or not: for a token that was refused and an account
 * that was deleted. A user who asks for it goes through `signOut`. The settings and the device's own data stay.
 */
export function logout(): Promise<void> {
  // A running sync would write into what is being cleared.
  return whenNothingSyncs(async () => {
    // An undo would give what this user has deleted to the next one.
    closeOffers();
    DataStore.dispatch({ type: "ClearUserData" });
    DataStore.dispatch({ type: "SetLastSuccessfulAPIAccountSync", payload: { timestamp: 0 } });
    for (const app of allApps) getAppDataStore(app).dispatch({ type: "ClearAllData" });
    TransientStore.dispatch({ type: "ResetAPIHelper" });
    const tables = [...getUserContentDatabase().tables, ...getCloudDataDatabase().tables];
    // A row that could not be deleted is never shown again: the lists that named it are cleared above.
    await Promise.allSettled([...tables.map((table) => table.clear()), ...allApps.map(clearCustomProgramsLocalData)]);
  });
}

/** Calls `act` at a moment when neither the data sync nor any cloud sync runs, before another can start. */
export async function whenNothingSyncs<Result>(act: () => Result): Promise<Awaited<Result>> {
  while (isAnythingSyncing()) await sleep(10);
  return await act();
}

function isAnythingSyncing(): boolean {
  const state = TransientStore.getState();
  const isInCloud = allApps.some((app) => state[app].cloudSyncStatus === CloudSyncStatus.SyncInProgress);
  return isInCloud || state.apiHelperStatus.isSyncingData;
}
