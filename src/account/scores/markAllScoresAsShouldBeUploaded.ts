import type { AppId } from "../../core/AppId";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { listUploadMarks } from "./listUploadMarks";

/** For a user who joins the leaderboards: what was played before counts too. */
export function markAllScoresAsShouldBeUploaded(app: AppId): void {
  for (const mark of listUploadMarks(app)) {
    getAppDataStore(app).dispatch({ type: "SetScoresShouldBeUploaded", payload: { ...mark, value: true } });
  }
}
