import type { AppDataState } from "./AppDataState";
import type { AppId } from "../AppId";
import { LeaderboardNodeType } from "../LeaderboardNodeType";
import { createLevelState } from "./modeStates";

/** The scores that one leaderboard upload carries; `data` is the level. */
export type ScoresToUpload =
  | { type: LeaderboardNodeType.ClassicMode; data: number }
  | { type: LeaderboardNodeType.EasyMode | LeaderboardNodeType.ArcadeMode };

export type LeaderboardMark = ScoresToUpload & { readonly app: AppId };

/** The end of an upload clears the marks of what it carried, so what changed meanwhile waits here and is marked after it. */
let changedDuringUpload: LeaderboardMark[] | undefined;

/** Marks scores in the state being built, so that a change and its mark are written together or not at all. */
export function scoresShouldBeUploaded(mark: LeaderboardMark, state: AppDataState): void {
  if (changedDuringUpload) changedDuringUpload.push(mark);
  else getUploadFlagOwner(state, mark).scoresShouldBeUploaded = true;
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

export function startLeaderboardUpload(): void {
  changedDuringUpload = [];
}

/** Hands over the marks that had to wait. */
export function endLeaderboardUpload(): readonly LeaderboardMark[] {
  const marks = changedDuringUpload ?? [];
  changedDuringUpload = undefined;
  return marks;
}
