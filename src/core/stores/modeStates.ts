import type { DrillStats } from "./DrillStats";

/* What an app keeps of its drills, mode by mode. Every `lastUpdated` is in milliseconds since 1970; 0: unknown. */

/** The best run of a classic or easy drill. */
export interface DrillStatsState extends DrillStats {
  lastUpdated: number;
  /** Whether the cloud is known to have had it. */
  isSent?: boolean;
}

/** The best run of an arcade drill, which earns no stars. */
export type ModeDrillStats = Omit<DrillStatsState, "stars" | "timeBonus">;

/** Sums over the drills of a chapter, a level or a mode. */
export interface Progress {
  score: number;
  /** Drills with the stars that they need. */
  completion: number;
  /** Drills with all five stars. */
  fiveStarsCompletion: number;
  lastUpdated: number;
}

export interface ChapterState extends Progress {
  unlocked: boolean;
}

export interface LevelState extends Progress {
  scoresShouldBeUploaded: boolean;
}

export interface ClassicModeState extends Progress {
  levels: Record<number, LevelState>;
  /** By chapter key, which holds the level too. */
  chapters: Record<number, ChapterState>;
  drills: Record<number, DrillStatsState>;
}

export interface EasyModeState extends Progress {
  chapters: Record<number, ChapterState>;
  drills: Record<number, DrillStatsState>;
  scoresShouldBeUploaded: boolean;
}

export interface ArcadeModeState {
  drills: Record<number, ModeDrillStats>;
  score: number;
  lastUpdated: number;
  scoresShouldBeUploaded: boolean;
}

const noProgress: Progress = { score: 0, completion: 0, fiveStarsCompletion: 0, lastUpdated: 0 };

export function createDrillStatsState(): DrillStatsState {
  return { ...createModeDrillStats(), stars: 0, timeBonus: 0 };
}

export function createModeDrillStats(): ModeDrillStats {
  return {
    score: 0,
    numberOfQuestions: 0,
    numberOfCorrectQuestions: 0,
    averageResponseTime: 0,
    maximumResponseTime: 0,
    minimumResponseTime: 0,
    lastUpdated: 0,
  };
}

export function createChapterState(): ChapterState {
  return { ...noProgress, unlocked: false };
}

export function createLevelState(): LevelState {
  return { ...noProgress, scoresShouldBeUploaded: false };
}

export function createClassicModeState(): ClassicModeState {
  return { levels: {}, chapters: {}, drills: {}, ...noProgress };
}

export function createEasyModeState(): EasyModeState {
  return { chapters: {}, drills: {}, ...noProgress, scoresShouldBeUploaded: false };
}

export function createArcadeModeState(): ArcadeModeState {
  return { drills: {}, score: 0, lastUpdated: 0, scoresShouldBeUploaded: false };
}
