import { AppId } from "../../core/AppId";
import { Achievement } from "../achievements/Achievement";
import { Achievements } from "../achievements/Achievements";
import { practiceAchievements, updateDrillTypeSteps, updatePracticeSteps } from "../achievements/practiceAchievements";
import { changeProgress } from "../progress/changeProgress";
import type { DrillType } from "../DrillType";
import { DrillTypeHelper } from "../DrillTypeHelper";
import type { ZAVDrillType } from "../ZAVDrillType";

/** The achievements for correct answers in a row, and how many each of them takes. */
const streaks: Readonly<Record<AppId, readonly (readonly [Achievement, number])[]>> = {
  [AppId.ZAV]: [
    [Achievement.ThisIsNotLuck, 10],
    [Achievement.TwoHeadedCoin, 50],
  ],
  [AppId.KIV]: [
    [Achievement.ThisIsNotLuck, 25],
    [Achievement.TwoHeadedCoin, 50],
  ],
  [AppId.YOSK]: [
    [Achievement.ThisIsNotLuck, 100],
    [Achievement.TwoHeadedCoin, 200],
  ],
};

/** Counts an answer, in whatever mode it was given, and unlocks what it earns. */
export function recordAnswer(app: AppId, type: DrillType, isCorrect: boolean, nowMs: number): void {
  const nowSeconds = Math.round(nowMs / 1000);
  changeProgress(app, "UpdateAchievementsData", (state) => {
    if (app === AppId.ZAV && !DrillTypeHelper.hasBeenUsed(state.drillTypesUsed, type as ZAVDrillType)) {
      state.drillTypesUsed = DrillTypeHelper.setHasBeenUsed(state.drillTypesUsed, type as ZAVDrillType);
      updateDrillTypeSteps(state, nowSeconds);
    }
    if (!isCorrect) {
      state.questionsAnsweredCorrectlyInARow = 0;
      return;
    }
    const total = ++state.questionsAnsweredCorrectly;
    const inARow = ++state.questionsAnsweredCorrectlyInARow;
    for (const id of practiceAchievements) {
      // The steps in between are recorded once, at the end of the drill.
      if (total >= Achievements.getAchievementNumberOfSteps(app, id)) {
        Achievements.setAchievementSteps(app, state, id, total, nowSeconds);
      }
    }
    for (const [id, needed] of streaks[app]) {
      if (inARow >= needed) Achievements.unlockAchievement(state, id, nowSeconds);
    }
  });
}

/** Brings the steps of the practice achievements up to date. For the end of a drill, finished or not. */
export function recordPractice(app: AppId, nowMs: number): void {
  changeProgress(app, "UpdateAchievementsData", (state) => updatePracticeSteps(app, state, Math.round(nowMs / 1000)));
}
