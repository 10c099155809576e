/*
 * Builds one mark for each part of an app that is uploaded by itself. Classic mode gets a mark per
 * level, so that a change in one does not send the others.
 */
import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import type { ScoresToUpload } from "../../core/stores/leaderboardMarks";
import { listNumbers } from "../../core/utils/listNumbers";
import { getNumberOfLevels } from "../../drills/classicNumbering";

/** All that an app can mark for the leaderboards, marked or not. */
export function listUploadMarks(app: AppId): ScoresToUpload[] {
  const marks: ScoresToUpload[] = [];
  if (AppConfig[app].classicModeScoringEnabled) {
    // Easy mode also depends on the classic switch.
    if (app === AppId.ZAV) marks.push({ type: LeaderboardNodeType.EasyMode });
    for (const level of listNumbers(getNumberOfLevels(app))) {
      marks.push({ type: LeaderboardNodeType.ClassicMode, data: level });
    }
  }
  // Arcade needs no switch.
  return [...marks, { type: LeaderboardNodeType.ArcadeMode }];
}
