import { getAppDataStore } from "../../core/stores/AppDataStore";
import { AppId } from "../../core/AppId";
import {
  createChapterState,
  createDrillStatsState,
  createLevelState,
  type ChapterState,
  type ClassicModeState,
  type DrillStatsState,
  type LevelState,
} from "../../core/stores/modeStates";
import {
  getChapterKey,
  getNumberOfDrills,
  getNumberOfDrillsOfLevel,
  getTotalNumberOfDrills,
} from "../classicNumbering";
import { getPercentage } from "./percentage";

// What the user has reached in the classic mode of an app: by now, unless another state of it is given.

type State = Readonly<ClassicModeState>;

const getCurrentState = (app: AppId): State => getAppDataStore(app).getState().classicModeState;

/** The stored result, or one of zeros. */
export function getState(app: AppId, number: number, state = getCurrentState(app)): Readonly<DrillStatsState> {
  return state.drills[number] ?? createDrillStatsState();
}

function getChapter(app: AppId, level: number, chapter: number, state = getCurrentState(app)): Readonly<ChapterState> {
  return state.chapters[getChapterKey(app, level, chapter)] ?? createChapterState();
}

function getLevel(app: AppId, level: number, state = getCurrentState(app)): Readonly<LevelState> {
  return state.levels[level] ?? createLevelState();
}

export function getScore(app: AppId, number: number, state?: State): number {
  return getState(app, number, state).score;
}

export function getStars(app: AppId, number: number, state?: State): number {
  return getState(app, number, state).stars;
}

export function getChapterScore(app: AppId, level: number, chapter: number, state?: State): number {
  return getChapter(app, level, chapter, state).score;
}

export function getLevelScore(app: AppId, level: number, state?: State): number {
  return getLevel(app, level, state).score;
}

export function getGlobalScore(app: AppId, state = getCurrentState(app)): number {
  return state.score;
}

// When a sum of scores last changed, in milliseconds since 1970; 0: never.

export function getChapterScoreLastUpdated(app: AppId, level: number, chapter: number, state?: State): number {
  return getChapter(app, level, chapter, state).lastUpdated;
}

export function getLevelScoreLastUpdated(app: AppId, level: number, state?: State): number {
  return getLevel(app, level, state).lastUpdated;
}

export function getGlobalScoreLastUpdated(app: AppId, state = getCurrentState(app)): number {
  return state.lastUpdated;
}

export function getChapterCompletionPercentage(app: AppId, level: number, chapter: number, state?: State): number {
  return getPercentage(getChapter(app, level, chapter, state).completion, getNumberOfDrills(app, level, chapter));
}

export function getChapter5StarsCompletionPercentage(
  app: AppId,
  level: number,
  chapter: number,
  state?: State,
): number {
  const { fiveStarsCompletion } = getChapter(app, level, chapter, state);
  return getPercentage(fiveStarsCompletion, getNumberOfDrills(app, level, chapter));
}

export function getLevelCompletionPercentage(app: AppId, level: number, state?: State): number {
  return getPercentage(getLevel(app, level, state).completion, getNumberOfDrillsOfLevel(app, level));
}

export function getLevel5StarsCompletionPercentage(app: AppId, level: number, state?: State): number {
  return getPercentage(getLevel(app, level, state).fiveStarsCompletion, getNumberOfDrillsOfLevel(app, level));
}

/** The share of drills with five stars in all levels up to this one together. */
export function getLevels5StarsCompletionPercentage(app: AppId, lastLevel: number, state?: State): number {
  let done = 0;
  let total = 0;
  for (let level = 1; level <= lastLevel; level++) {
    done += getLevel(app, level, state).fiveStarsCompletion;
    total += getNumberOfDrillsOfLevel(app, level);
  }
  return getPercentage(done, total);
}

export function getGlobalCompletionPercentage(app: AppId, state = getCurrentState(app)): number {
  return getPercentage(state.completion, getTotalNumberOfDrills(app));
}

export function getGlobal5StarsCompletionPercentage(app: AppId, state = getCurrentState(app)): number {
  return getPercentage(state.fiveStarsCompletion, getTotalNumberOfDrills(app));
}

/** The first chapter is always open; in Yoskel, where every level begins with a new clef, the first of each level. */
export function isChapterUnlocked(app: AppId, level: number, chapter: number, state?: State): boolean {
  const isAStart = chapter === 1 && (level === 1 || app === AppId.YOSK);
  return isAStart || getChapter(app, level, chapter, state).unlocked;
}

export function isLevelUnlocked(app: AppId, level: number, state?: State): boolean {
  return isChapterUnlocked(app, level, 1, state);
}
