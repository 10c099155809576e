import { AppId } from "../../../core/AppId";
import type { AppDataState } from "../../../core/stores/AppDataState";
import {
  createChapterState,
  createDrillStatsState,
  createModeDrillStats,
  type ChapterState,
  type ModeDrillStats,
} from "../../../core/stores/modeStates";
import * as classic from "../../../drills/classicNumbering";
import { arcadeDrills, classicDrills, easyDrills } from "../../../drills/drillTable";
import * as easy from "../../../drills/easyNumbering";
import { readNumber, type CloudSlot } from "../CloudSlot";
import type { ResetComparison } from "./compareResets";
import type { ScoreResetComparison } from "./compareScoreResets";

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

type Member = Exclude<keyof ModeDrillStats, "isSent">;
const membersOf = (stats: Readonly<ModeDrillStats>) => Object.keys(stats) as Member[];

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

export function listResultTimes(cloud: CloudSlot): number[] {
  const keys = Object.keys(cloud).filter((key) => key.endsWith("_lastUpdated") && !key.startsWith("achievement_"));
  return keys.map((key) => readNumber(cloud, key) ?? 0);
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
 * Keeps the better result of each drill, but for those that a reset by the other side has deleted. The sums are left
 * for `updateProgress`.
 */
export function mergeResults(app: AppId, state: AppDataState, cloud: CloudSlot, resets: ScoreResetComparison): void {
  for (const { prefix, drills, drillNumbers, blank, speedCounts } of listResults(app, state)) {
    for (const [number, result] of Object.entries(drills)) {
      if (resets.isDeletedHere(result)) delete drills[Number(number)];
    }
    for (const number of drillNumbers) {
      const read = (member: Member) => readNumber(cloud, `${prefix}${number}_${member}`);
      const score = read("score");
      if (score === undefined || resets.isDeletedInCloud(read("lastUpdated") ?? 0)) continue;
      const own = drills[number];
      const isFaster = speedCounts && own && (read("averageResponseTime") ?? Infinity) < own.averageResponseTime;
      if (own && (score < own.score || (score === own.score && !isFaster))) continue;

      const result = { ...blank, ...own, lastUpdated: Date.now(), isSent: true };
      for (const member of membersOf(blank)) result[member] = read(member) ?? result[member];
      drills[number] = result;
    }
  }
}

/** For a content that the cloud has taken. A result that was reached since is not in it. */
export function noteSentResults(app: AppId, state: AppDataState, content: CloudSlot): void {
  for (const { prefix, drills } of listResults(app, state)) {
    for (const [number, result] of Object.entries(drills)) {
      if (readNumber(content, `${prefix}${number}_lastUpdated`) === result.lastUpdated) result.isSent = true;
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
