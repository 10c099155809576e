import type { AppDataState } from "./AppDataState";
import { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import { createLevelState } from "./modeStates";

/** The scores that one leaderboard upload carries; `data` is the level. */
export type ScoresToUpload =
  | { type: LeaderboardNodeType.ClassicMode; data: number }
  | { type: LeaderboardNodeType.EasyMode | LeaderboardNodeType.ArcadeMode };

/** Marks scores in the state being built, so that a change and its mark are written together or not at all. */
export function scoresShouldBeUploaded(scores: ScoresToUpload, state: AppDataState): void {
  getUploadFlagOwner(state, scores).scoresShouldBeUploaded = true;
}

export function getUploadFlagOwner(state: AppDataState, scores: ScoresToUpload): { scoresShouldBeUploaded: boolean } {
  switch (scores.type) {
    case LeaderboardNodeType.ClassicMode:
      return (state.classicModeState.levels[scores.data] ??= createLevelState());
    case LeaderboardNodeType.EasyMode:
      return state.easyModeState;
    case LeaderboardNodeType.ArcadeMode:
      return state.arcadeModeState;
  }
}
