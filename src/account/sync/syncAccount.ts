import { allApps } from "../../core/AppId";
import { DataStore } from "../../core/stores/DataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { User } from "../../core/stores/User";
import { APIStatus } from "../../../protocol/APIStatus";
import { APIClient } from "../api/APIClient";
import { readUser } from "../readUser";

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
  const current = readUser(answer.data);
  // A record without its token would sign the user out.
  const isTheirs = current.uid === user.uid && current.authToken !== "";
  if (answer.status !== APIStatus.Success || !isTheirs) return SyncError.ErrorExecutingAPIRequest;

  if (!User.equals(current, user)) DataStore.dispatch({ type: "SetUser", payload: { user: current } });
  for (const app of allApps) {
    const value = User.hasLeaderboardsEnabled(current, app);
    if (value !== SettingsStore.getState()[app].leaderboards) {
      SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "leaderboards", value } });
    }
  }
  const timestamp = Math.round(Date.now() / 1000);
  DataStore.dispatch({ type: "SetLastSuccessfulAPIAccountSync", payload: { timestamp } });
  return undefined;
}
