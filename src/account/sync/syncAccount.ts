import { allApps } from "../../core/AppId";
import { DataStore } from "../../core/stores/DataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { User } from "../../core/stores/User";
import { APIStatus } from "../../../protocol/APIStatus";
import { APIClient } from "../api/APIClient";
import { readUser } from "../readUser";
import { LeaderboardsManager } from "../scores/LeaderboardsManager";
import { markAllScoresAsShouldBeUploaded } from "../scores/markAllScoresAsShouldBeUploaded";

/** Why a sync has failed. */
export enum SyncError {
  ErrorExecutingAPIRequest = 2,
  NoUser = 9,
}

/** Takes over what the server knows of the user. Returns what went wrong, if anything did. */
export async function syncAccount(): Promise<SyncError | undefined> {
  const { user } = DataStore.getState();
  if (user.uid <= 0) return SyncError.NoUser;

  const answer = await APIClient.getUserData(user);
  // Stored after a sign-out, the answer would sign the user in again.
  if (DataStore.getState().user.uid !== user.uid) return SyncError.NoUser;
  // The answer would sign in again a user who has signed out meanwhile.
  if (DataStore.getState().user.uid !== user.uid) return SyncError.NoUser;
  const current = readUser(answer.data);
  // A record without its token would sign the user out.
  const isTheirs = current.uid === user.uid && current.authToken !== "";
  if (answer.status !== APIStatus.Success || !isTheirs) return SyncError.ErrorExecutingAPIRequest;

  takeOver(current);
  const timestamp = Math.round(Date.now() / 1000);
  DataStore.dispatch({ type: "SetLastSuccessfulAPIAccountSync", payload: { timestamp } });
  return undefined;
}

/** Whoever has joined a school, or the leaderboards on another device, brings along what they played before. */
function takeOver(user: User): void {
  const stored = DataStore.getState().user;
  if (!User.equals(user, stored)) DataStore.dispatch({ type: "SetUser", payload: { user } });
  const joinedApps = new Set(user.schoolUid && !stored.schoolUid ? allApps : []);
  for (const app of allApps) {
    const value = User.hasLeaderboardsEnabled(user, app);
    if (value === SettingsStore.getState()[app].leaderboards) continue;
    SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "leaderboards", value } });
    if (value) joinedApps.add(app);
  }
  for (const app of joinedApps) markAllScoresAsShouldBeUploaded(app);
  if (joinedApps.size > 0) void LeaderboardsManager.uploadLeaderboardScoresIfNeededAndPossible();
}
