import { APIStatus } from "../../../protocol/APIStatus";
import type { AppId } from "../../core/AppId";
import { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import type { AppDataState } from "../../core/stores/AppDataState";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { DataStore } from "../../core/stores/DataStore";
import { getUploadFlagOwner, type ScoresToUpload } from "../../core/stores/leaderboardMarks";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { APIClient } from "../api/APIClient";
import { createUploader } from "./createUploader";
import { listScoreNodes } from "./listScoreNodes";
import { listUploadMarks } from "./listUploadMarks";

/** Takes the scores that have changed to the leaderboards. */
export const LeaderboardsManager = {
  uploadLeaderboardScoresIfNeededAndPossible: createUploader(isThereSomethingToUpload, uploadLeaderboardScores),
};

/** The marks of somebody who is on no leaderboard wait until they join one. */
function isThereSomethingToUpload(app: AppId): boolean {
  const isListed = Boolean(DataStore.getState().user.schoolUid) || SettingsStore.getState()[app].leaderboards;
  return isListed && listSetMarks(app, getAppDataStore(app).getState()).length > 0;
}

async function uploadLeaderboardScores(app: AppId): Promise<boolean> {
  const store = getAppDataStore(app);
  const sent = store.getState();
  const { user } = DataStore.getState();
  const marks = listSetMarks(app, sent);
  const nodes = listScoreNodes(app, sent, marks, Boolean(user.schoolUid));
  if (nodes.length > 0) {
    const { status } = await APIClient.postLeaderboardScores(nodes, { user, app });
    if (status !== APIStatus.Success) return false;
  }

  // A school that was joined meanwhile wants more than was sent.
  if (DataStore.getState().user.schoolUid !== user.schoolUid) return true;
  // A score that changed meanwhile has made a new record, whose mark has to stay.
  for (const mark of marks.filter((mark) => findRecord(store.getState(), mark) === findRecord(sent, mark))) {
    store.dispatch({ type: "SetScoresShouldBeUploaded", payload: { ...mark, value: false } });
  }
  return true;
}

function listSetMarks(app: AppId, state: AppDataState): ScoresToUpload[] {
  return listUploadMarks(app).filter((mark) => findRecord(state, mark)?.scoresShouldBeUploaded);
}

/** A level that was never played has none. */
function findRecord(state: AppDataState, mark: ScoresToUpload) {
  const isLevel = mark.type === LeaderboardNodeType.ClassicMode;
  return isLevel ? state.classicModeState.levels[mark.data] : getUploadFlagOwner(state, mark);
}
