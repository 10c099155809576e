import { getAppDataStore } from "../../core/stores/AppDataStore";
import { AppId } from "../../core/AppId";
import {
  createChapterState,
  createDrillStatsState,
  type ChapterState,
  type DrillStatsState,
  type EasyModeState,
} from "../../core/stores/modeStates";
import { getNumberOfDrills, getTotalNumberOfDrills } from "../easyNumbering";
import { getPercentage } from "./percentage";

// What the user has reached in the easy mode of Zavelin: by now, unless another state of it is given.

type State = Readonly<EasyModeState>;

const getCurrentState = (): State => getAppDataStore(AppId.ZAV).getState().easyModeState;

/** The stored result, or one of zeros. */
export function getState(number: number, state = getCurrentState()): Readonly<DrillStatsState> {
  return state.drills[number] ?? createDrillStatsState();
}

function getChapter(chapter: number, state = getCurrentState()): Readonly<ChapterState> {
  return state.chapters[chapter] ?? createChapterState();
}

export function getScore(number: number, state?: State): number {
  return getState(number, state).score;
}

export function getStars(number: number, state?: State): number {
  return getState(number, state).stars;
}

export function getChapterScore(chapter: number, state?: State): number {
  return getChapter(chapter, state).score;
}

export function getGlobalScore(state = getCurrentState()): number {
  return state.score;
}

// When a sum of scores last changed, in milliseconds since 1970; 0: never.

export function getChapterScoreLastUpdated(chapter: number, state?: State): number {
  return getChapter(chapter, state).lastUpdated;
}

export function getGlobalScoreLastUpdated(state = getCurrentState()): number {
  return state.lastUpdated;
}

export function getChapterCompletionPercentage(chapter: number, state?: State): number {
  return getPercentage(getChapter(chapter, state).completion, getNumberOfDrills(chapter));
}

export function getChapter5StarsCompletionPercentage(chapter: number, state?: State): number {
  return getPercentage(getChapter(chapter, state).fiveStarsCompletion, getNumberOfDrills(chapter));
}

export function getGlobalCompletionPercentage(state = getCurrentState()): number {
  return getPercentage(state.completion, getTotalNumberOfDrills());
}

export function getGlobal5StarsCompletionPercentage(state = getCurrentState()): number {
  return getPercentage(state.fiveStarsCompletion, getTotalNumberOfDrills());
}

export function isChapterUnlocked(chapter: number, state?: State): boolean {
  return chapter === 1 || getChapter(chapter, state).unlocked;
}
