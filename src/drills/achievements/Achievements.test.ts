import { expect, test } from "vitest";
import { createInitialAppData } from "../../core/stores/AppDataState";
import { AppId } from "../../core/AppId";
import { Achievement } from "./Achievement";
import { Achievements } from "./Achievements";

const { KIV } = AppId;

test("steps grow up to the goal, never back, and keep the time of the earliest unlocking", () => {
  const state = createInitialAppData();
  const setSteps = (steps: number, timeSeconds: number) => {
    const hasGrown = Achievements.setAchievementSteps(KIV, state, Achievement.Level1Master, steps, timeSeconds);
    return [hasGrown, state.achievementsState[Achievement.Level1Master]];
  };
  expect(setSteps(0, 100)).toEqual([false, undefined]);
  expect(setSteps(40, 100)).toEqual([true, { status: 40, lastUpdated: 100 }]);
  expect(setSteps(40, 50)).toEqual([false, { status: 40, lastUpdated: 100 }]);
  expect(setSteps(150, 200)).toEqual([true, { status: 100, lastUpdated: 200 }]);
  expect(setSteps(80, 150)).toEqual([false, { status: 100, lastUpdated: 200 }]);
  expect(setSteps(100, 150)).toEqual([false, { status: 100, lastUpdated: 150 }]);
});

test("a single event unlocks once, and steps mean nothing to it", () => {
  const state = createInitialAppData();
  expect(Achievements.setAchievementSteps(KIV, state, Achievement.SwissClock, 5, 100)).toBe(false);
  expect(Achievements.unlockAchievement(state, Achievement.SwissClock, 100)).toBe(true);
  expect(Achievements.unlockAchievement(state, Achievement.SwissClock, 200)).toBe(false);
  expect(state.achievementsState).toEqual({ [Achievement.SwissClock]: { status: 1, lastUpdated: 100 } });
  expect(Achievements.getAchievementNumberOfStepsInState(KIV, state.achievementsState, Achievement.SwissClock)).toBe(0);
});
