import { AppId } from "../../core/AppId";
import type { AppDataState } from "../../core/stores/AppDataState";
import { DrillTypeHelper } from "../DrillTypeHelper";
import { Achievement } from "./Achievement";
import { Achievements } from "./Achievements";

// Both functions work on the state being built.

/** Their steps are all the correct answers that the user has ever given. */
export const practiceAchievements = [
  Achievement.Practice,
  Achievement.AdditionalPractice,
  Achievement.FurtherPractice,
  Achievement.AndEvenFurtherPractice,
  Achievement.MakesPerfect,
];

export function updatePracticeSteps(app: AppId, state: AppDataState, timeSeconds: number): void {
  for (const id of practiceAchievements) {
    Achievements.setAchievementSteps(app, state, id, state.questionsAnsweredCorrectly, timeSeconds);
  }
}

/** A step for each type of Zavelin's drills that the user has tried. */
export function updateDrillTypeSteps(state: AppDataState, timeSeconds: number): void {
  const used = DrillTypeHelper.getHasBeenUsedNumber(state.drillTypesUsed);
  Achievements.setAchievementSteps(AppId.ZAV, state, Achievement.Polygamous, used, timeSeconds);
}
