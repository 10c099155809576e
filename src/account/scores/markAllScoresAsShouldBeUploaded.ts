import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { LeaderboardNodeType } from "../../core/LeaderboardNodeType";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import type { ScoresToUpload } from "../../core/stores/leaderboardMarks";
import { getNumberOfLevels } from "../../drills/classicNumbering";

/** For a user who joins the leaderboards: what was played before counts too. */
export function markAllScoresAsShouldBeUploaded(app: AppId): void {
  const mark = (scores: ScoresToUpload) =>
    getAppDataStore(app).dispatch({ type: "SetScoresShouldBeUploaded", payload: { ...scores, value: true } });
  if (AppConfig[app].classicModeScoringEnabled) {
    if (app === AppId.ZAV) mark({ type: LeaderboardNodeType.EasyMode });
    for (let level = 1; level <= getNumberOfLevels(app); level++) {
      mark({ type: LeaderboardNodeType.ClassicMode, data: level });
    }
  }
  mark({ type: LeaderboardNodeType.ArcadeMode });
}
