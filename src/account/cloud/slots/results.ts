import { AppId } from "../../../core/AppId";
import type { AppDataState } from "../../../core/stores/AppDataState";
import {
  createChapterState,
  createDrillStatsState,
  createModeDrillStats,
  type ChapterState,
  type ModeDrillStats,
} from "../../../core/stores/modeStates";
import { getTimeOfUID } from "../../../core/utils/uids";
import * as classic from "../../../drills/classicNumbering";
import { arcadeDrills, classicDrills, easyDrills } from "../../../drills/drillTable";
import * as easy from "../../../drills/easyNumbering";
import { readNumber, type CloudSlot } from "../CloudSlot";
import type { ResetComparison } from "./compareResets";

/** The results of one mode, and what their keys in the cloud begin with. */
interface Results {
  readonly prefix: string;
  readonly drills: Record<number, ModeDrillStats>;
  readonly drillNumbers: readonly number[];
  /** Its members are those that travel. */
  readonly blank: Readonly<ModeDrillStats>;
  /** Whether the faster of two results with the same score is the better one. */
  readonly speedCounts: boolean;
}

/** The chapters of one mode. */
interface Chapters {
  readonly prefix: string;
  readonly chapters: Record<number, ChapterState>;
  readonly chapterKeys: readonly number[];
}

function listResults(app: AppId, state: AppDataState): Results[] {
  const withStars = { blank: createDrillStatsState(), speedCounts: true };
  const classicResults = {
    ...withStars,
    prefix: "",
    drills: state.classicModeState.drills,
    drillNumbers: classicDrills[app].flatMap((level, l) =>
      level.flatMap((chapter, c) => chapter.map((_, d) => classic.getNumber(app, l + 1, c + 1, d + 1))),
    ),
  };
  const easyResults = {
    ...withStars,
    prefix: "easy_",
    drills: state.easyModeState.drills,
    drillNumbers: easyDrills.flatMap((chapter, c) => chapter.map((_, d) => easy.getNumber(c + 1, d + 1))),
  };
  const arcadeResults = {
    prefix: "arcade_",
    drills: state.arcadeModeState.drills,
    drillNumbers: arcadeDrills[app].map((_, d) => d + 1),
    blank: createModeDrillStats(),
    speedCounts: false,
  };
  return app === AppId.ZAV ? [classicResults, easyResults, arcadeResults] : [classicResults, arcadeResults];
}

function listChapters(app: AppId, state: AppDataState): Chapters[] {
  const classicChapters = {
    prefix: "",
    chapters: state.classicModeState.chapters,
    chapterKeys: classicDrills[app].flatMap((level, l) =>
      level.map((_, c) => classic.getChapterKey(app, l + 1, c + 1)),
    ),
  };
  const easyChapters = {
    prefix: "easy_chapter_",
    chapters: state.easyModeState.chapters,
    chapterKeys: easyDrills.map((_, c) => c + 1),
  };
  return app === AppId.ZAV ? [classicChapters, easyChapters] : [classicChapters];
}

const membersOf = (stats: Readonly<ModeDrillStats>) => Object.keys(stats) as (keyof ModeDrillStats)[];

export function writeResultsAndUnlocks(app: AppId, state: AppDataState): CloudSlot {
  const slot: Record<string, number> = {};
  for (const { prefix, drills, blank } of listResults(app, state)) {
    for (const [number, result] of Object.entries(drills)) {
      for (const member of membersOf(blank)) slot[`${prefix}${number}_${member}`] = result[member];
    }
  }
  for (const { prefix, chapters } of listChapters(app, state)) {
    for (const [key, { unlocked }] of Object.entries(chapters)) if (unlocked) slot[`${prefix}${key}_unlocked`] = 1;
  }
  return slot;
}

export function getTimeOfLatestResult(cloud: CloudSlot): number {
  const keys = Object.keys(cloud).filter((key) => key.endsWith("_lastUpdated") && !key.startsWith("achievement_"));
  return Math.max(0, ...keys.map((key) => readNumber(cloud, key) ?? 0));
}

/**
 * Whether results that had reached the cloud are no longer there, because the server was restored from a backup. Its
 * leaderboards have lost them too.
 */
export function hasCloudLostResults(app: AppId, state: AppDataState, cloud: CloudSlot): boolean {
  const lastSyncMs = state.cloudSyncState.lastSuccessfulSync * 1000;
  return listResults(app, state).some(({ prefix, drills }) =>
    Object.entries(drills).some(
      ([number, { score, lastUpdated }]) =>
        lastUpdated < lastSyncMs && score > (readNumber(cloud, `${prefix}${number}_score`) ?? 0),
    ),
  );
}

/**
 * Keeps the better result of each drill. A reset by one side deletes what the other had reached by then, and leaves what was
 * played since. The sums are left for `updateProgress`.
 */
export function mergeResults(app: AppId, state: AppDataState, cloud: CloudSlot, reset: ResetComparison): void {
  const isDeleted = (by: ResetComparison["resetBy"], lastUpdated: number) =>
    reset.resetBy === by && lastUpdated <= getTimeOfUID(Number(reset.marker));
  for (const { prefix, drills, drillNumbers, blank, speedCounts } of listResults(app, state)) {
    for (const [number, { lastUpdated }] of Object.entries(drills)) {
      if (isDeleted("cloud", lastUpdated)) delete drills[Number(number)];
    }
    for (const number of drillNumbers) {
      const read = (member: keyof ModeDrillStats) => readNumber(cloud, `${prefix}${number}_${member}`);
      const score = read("score");
      if (score === undefined || isDeleted("device", read("lastUpdated") ?? 0)) continue;
      const own = drills[number];
      const isFaster = speedCounts && own && (read("averageResponseTime") ?? Infinity) < own.averageResponseTime;
      if (own && (score < own.score || (score === own.score && !isFaster))) continue;

      const result = { ...blank, ...own, lastUpdated: Date.now() };
      for (const member of membersOf(blank)) result[member] = read(member) ?? result[member];
      drills[number] = result;
    }
  }
}

/** Only a reset locks a chapter again. */
export function mergeUnlocks(app: AppId, state: AppDataState, cloud: CloudSlot, { resetBy }: ResetComparison): void {
  if (resetBy === "device") return;
  for (const { prefix, chapters, chapterKeys } of listChapters(app, state)) {
    if (resetBy === "cloud") for (const chapter of Object.values(chapters)) chapter.unlocked = false;
    for (const key of chapterKeys) {
      const isUnlocked = (readNumber(cloud, `${prefix}${key}_unlocked`) ?? 0) > 0;
      if (isUnlocked) (chapters[key] ??= createChapterState()).unlocked = true;
    }
  }
}
