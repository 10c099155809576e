/*
 * Switches the setting, asks the server and, after joining, hands all earlier scores to the
 * upload. A refusal and a failed request are treated alike.
 */
import { APIStatus } from "../../../protocol/APIStatus";
import type { AppId } from "../../core/AppId";
import { displaySnack } from "../../core/snacks";
import { DataStore } from "../../core/stores/DataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { getString } from "../../core/texts/getString";
import { APIClient } from "../api/APIClient";
import { LeaderboardsManager } from "./LeaderboardsManager";
import { markAllScoresAsShouldBeUploaded } from "./markAllScoresAsShouldBeUploaded";

/**
 * Joins or leaves the leaderboards of an app, and answers whether the server agreed. The setting changes at once, and
 * back if it did not.
 */
export async function setLeaderboardsEnabled(app: AppId, enabled: boolean): Promise<boolean> {
  // Nothing to do counts as agreed, and sends no request.
  if (SettingsStore.getState()[app].leaderboards === enabled) return true;
  const store = (value: boolean) =>
    SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "leaderboards", value } });
  store(enabled);
  const { user } = DataStore.getState();
  const answer = await APIClient.setUserLeaderboardsEnabled(enabled, { user, app }).catch(() => undefined);
  if (answer?.status !== APIStatus.Success) {
    // Going back to `!enabled` is right because the check at the top has shown that this was the
    // value before.
    store(!enabled);
    displaySnack(getString("error_api_general_short", "dialogs", app));
    return false;
  }
  if (enabled) {
    // The marks must come first, since the upload looks for marked scores. Its end is not awaited,
    // so the answer tells of the setting alone.
    markAllScoresAsShouldBeUploaded(app);
    void LeaderboardsManager.uploadLeaderboardScoresIfNeededAndPossible();
  }
  return true;
}
