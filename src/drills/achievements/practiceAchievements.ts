import { AppId } from "../../core/AppId";
import type { AppDataState } from "../../core/stores/AppDataState";
import { DrillTypeHelper } from "../DrillTypeHelper";
import { Achievement } from "./Achievement";
import { Achievements } from "./Achievements";

// Both functions work on the state being built, and answer whether an achievement has come further.

/** Their steps are all the correct answers that the user has ever given. */
export const practiceAchievements = [
  Achievement.Practice,
  Achievement.AdditionalPractice,
  Achievement.FurtherPractice,
  Achievement.AndEvenFurtherPractice,
  Achievement.MakesPerfect,
];

export function updatePracticeSteps(app: AppId, state: AppDataState, timeSeconds: number): boolean {
  return practiceAchievements
    .map((id) => Achievements.setAchievementSteps(app, state, id, state.questionsAnsweredCorrectly, timeSeconds))
    .includes(true);
}

/** A step for each type of Zavelin's drills that the user has tried. */
export function updateDrillTypeSteps(state: AppDataState, timeSeconds: number): boolean {
  const used = DrillTypeHelper.getHasBeenUsedNumber(state.drillTypesUsed);
  return Achievements.setAchievementSteps(AppId.ZAV, state, Achievement.Polygamous, used, timeSeconds);
}
