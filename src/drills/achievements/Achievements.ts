import type { AchievementState, AppDataState } from "../../core/stores/AppDataState";
import type { AppId } from "../../core/AppId";
import { getImageUrl } from "../../core/appPaths";
import { getString } from "../../core/texts/getString";
import type { Achievement } from "./Achievement";
import { achievementSteps } from "./achievementSteps";

type AchievementsState = Readonly<Record<string, Readonly<AchievementState>>>;

/** Reads and changes the state of achievements. The two functions that change it do so in place and tell nobody. */
export const Achievements = {
  /** In the order in which they are shown. */
  getAchievementIds(app: AppId): readonly Achievement[] {
    return Object.keys(achievementSteps[app]) as Achievement[];
  },

  /** 0 for an achievement that a single event unlocks. */
  getAchievementNumberOfSteps(app: AppId, id: Achievement): number {
    return achievementSteps[app][id] ?? 0;
  },

  isIncrementalAchievement(app: AppId, id: Achievement): boolean {
    return Achievements.getAchievementNumberOfSteps(app, id) > 0;
  },

  isAchievementUnlocked(app: AppId, id: Achievement, status: number): boolean {
    return status >= Math.max(Achievements.getAchievementNumberOfSteps(app, id), 1);
  },

  isAchievementUnlockedInState(app: AppId, state: AchievementsState, id: Achievement): boolean {
    return Achievements.isAchievementUnlocked(app, id, Achievements.getAchievementStatusInState(state, id));
  },

  /** The steps reached; 1 for an unlocked achievement without steps. */
  getAchievementStatusInState(state: AchievementsState, id: Achievement): number {
    return state[id]?.status ?? 0;
  },

  /** Always 0 for an achievement that a single event unlocks. */
  getAchievementNumberOfStepsInState(app: AppId, state: AchievementsState, id: Achievement): number {
    return Achievements.isIncrementalAchievement(app, id) ? Achievements.getAchievementStatusInState(state, id) : 0;
  },

  /** In whole seconds since 1970; 0: never. */
  getAchievementLastUpdatedTimestampInState(state: AchievementsState, id: Achievement): number {
    return state[id]?.lastUpdated ?? 0;
  },

  // The names of both values in the cloud.
  getAchievementStatusKey: (id: Achievement) => `achievement_${id}_status`,
  getAchievementLastUpdatedKey: (id: Achievement) => `achievement_${id}_lastUpdated`,

  getAchievementTitle: (app: AppId, id: Achievement) => getString(`achievement_${id}_title`, "achievements", app),
  getAchievementDescription: (app: AppId, id: Achievement) => getString(`achievement_${id}_desc`, "achievements", app),

  getAchievementImageUrl(app: AppId, id: Achievement): string {
    return getImageUrl(`achievements/${id}.png`, app);
  },

  /** Answers whether it was still locked. */
  unlockAchievement(state: AppDataState, id: Achievement, timeSeconds: number): boolean {
    return raise(state, id, 1, timeSeconds, true);
  },

  /** Steps only ever grow, up to those that the achievement needs. Answers whether they did. */
  setAchievementSteps(app: AppId, state: AppDataState, id: Achievement, steps: number, timeSeconds: number): boolean {
    const needed = Achievements.getAchievementNumberOfSteps(app, id);
    return raise(state, id, Math.min(steps, needed), timeSeconds, steps >= needed);
  },
};

function raise(
  state: AppDataState,
  id: Achievement,
  status: number,
  timeSeconds: number,
  isUnlocked: boolean,
): boolean {
  if (status <= 0) return false;
  const record = (state.achievementsState[id] ??= { status: 0, lastUpdated: 0 });
  const isHigher = status > record.status;
  // An achievement that two devices have unlocked keeps the earlier time.
  if (isHigher || (isUnlocked && timeSeconds < record.lastUpdated)) {
    record.status = status;
    record.lastUpdated = timeSeconds;
  }
  return isHigher;
}
