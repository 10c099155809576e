import { APIStatus } from "../../protocol/APIStatus";
import { allApps, type AppId } from "../core/AppId";
import { isOnline } from "../core/platform";
import { getAppDataStore } from "../core/stores/AppDataStore";
import { DataStore } from "../core/stores/DataStore";
import { SyncType } from "../core/SyncType";
import { APIClient } from "./api/APIClient";
import { withPatience } from "./api/requestDeadlines";
import { getCloudSyncManager } from "./cloud/CloudSyncManager";
import { hasUnsentChanges } from "./cloud/localData";
import { logout, whenNothingSyncs } from "./logout";
import { LeaderboardsManager } from "./scores/LeaderboardsManager";
import { UserScoreEventsManager } from "./scores/UserScoreEventsManager";
import type { APIHelper } from "./sync/APIHelper";
import { hasUnsentPrograms } from "./sync/programs/hasUnsentPrograms";

/** How long a user who wants to leave is kept waiting for a server that does not answer. */
const patienceMs = 15_000;

/**
 * What a sign-out would delete for good: what a later sync could still send, or everything, because the account is newer
 * than the backup from which the server was restored. No sync can ever send that.
 */
export type LossAtSignOut = "unsent" | "unknown account";

/**
 * The sign-out that the user asks for: sends what is waiting, then clears this machine. When something could not be
 * sent, `confirmLoss` asks whether to sign out all the same. Answers whether the user was signed out.
 */
export async function signOut(
  apiHelper: APIHelper,
  confirmLoss: (loss: LossAtSignOut) => Promise<boolean>,
): Promise<boolean> {
  const loss = await withPatience(patienceMs, async () => {
    // A sync that is running may have read its data before the last change.
    await whenNothingSyncs(() => sendWhatIsWaiting(apiHelper));
    return whenNothingSyncs(findLoss);
  });
  if (loss && !(await confirmLoss(loss))) return false;
  // Nothing is left that is worth waiting for, but a sync may have begun while the user was asked.
  await withPatience(0, logout);
  return true;
}

/** Answers when the scores are sent. The syncs may take longer. */
async function sendWhatIsWaiting(apiHelper: APIHelper): Promise<void> {
  if (!isOnline()) return;
  // Also where all was sent: the server may have been restored from an earlier backup since.
  const apps = allApps.filter((app) => hasUnsentChanges(app) || isInCloud(app));
  for (const app of apps) getCloudSyncManager(app).cloudSync(true, false);
  apiHelper.forceSync(SyncType.Full);
  await LeaderboardsManager.uploadLeaderboardScoresIfNeededAndPossible();
  await UserScoreEventsManager.uploadEventsIfNeededAndPossible();
}

function isInCloud(app: AppId): boolean {
  return Object.keys(getAppDataStore(app).getState().cloudSyncState.slots).length > 0;
}

async function findLoss(): Promise<LossAtSignOut | undefined> {
  if (await isUnknownToServer()) return "unknown account";
  return (await hasUnsentData()) ? "unsent" : undefined;
}

async function isUnknownToServer(): Promise<boolean> {
  const answer = await APIClient.getUserData(DataStore.getState().user).catch(() => undefined);
  return answer?.status === APIStatus.Error;
}

/** Leaderboard scores do not count: they follow from the results, and are sent again after the next sign-in. */
async function hasUnsentData(): Promise<boolean> {
  if ((await Promise.all(allApps.map(hasUnsentPrograms))).includes(true)) return true;
  return allApps.some((app) => hasUnsentChanges(app) || UserScoreEventsManager.isThereSomethingToUpload(app));
}
