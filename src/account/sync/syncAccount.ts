import { allApps, type AppId } from "../../core/AppId";
import { DataStore } from "../../core/stores/DataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { User } from "../../core/stores/User";
import { APIStatus } from "../../../protocol/APIStatus";
import { APIClient } from "../api/APIClient";
import { readUser } from "../readUser";
import { LeaderboardsManager } from "../scores/LeaderboardsManager";
import { markAllScoresAsShouldBeUploaded } from "../scores/markAllScoresAsShouldBeUploaded";
import { SyncError } from "./SyncError";

/** Takes over what the server knows of the user. Returns what went wrong, if anything did. */
export async function syncAccount(): Promise<SyncError | undefined> {
  const { user } = DataStore.getState();
  if (user.uid <= 0) return SyncError.NoUser;

  const settings = SettingsStore.getState();
  const answer = await APIClient.getUserData(user);
  // Stored after a sign-out, the answer would sign the user in again.
  if (DataStore.getState().user.uid !== user.uid) return SyncError.NoUser;
  const current = readUser(answer.data);
  // A record without its token would sign the user out.
  const isTheirs = current.uid === user.uid && current.authToken !== "";
  if (answer.status !== APIStatus.Success || !isTheirs) return SyncError.ErrorExecutingAPIRequest;

  // The answer may be older than a switch that the user has turned meanwhile.
  const isUntouched = (app: AppId) => SettingsStore.getState()[app].leaderboards === settings[app].leaderboards;
  takeOver(current, allApps.filter(isUntouched));
  const timestamp = Math.round(Date.now() / 1000);
  DataStore.dispatch({ type: "SetLastSuccessfulAPIAccountSync", payload: { timestamp } });
  return undefined;
}

/** Whoever has joined a school, or the leaderboards on another device, brings along what they played before. */
function takeOver(user: User, appsToFollow: readonly AppId[]): void {
  const stored = DataStore.getState().user;
  if (!User.equals(user, stored)) DataStore.dispatch({ type: "SetUser", payload: { user } });
  const joinedApps = new Set(user.schoolUid && !stored.schoolUid ? allApps : []);
  for (const app of appsToFollow) {
    const value = User.hasLeaderboardsEnabled(user, app);
    if (value === SettingsStore.getState()[app].leaderboards) continue;
    SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "leaderboards", value } });
    if (value) joinedApps.add(app);
  }
  for (const app of joinedApps) markAllScoresAsShouldBeUploaded(app);
  if (joinedApps.size > 0) void LeaderboardsManager.uploadLeaderboardScoresIfNeededAndPossible();
}
