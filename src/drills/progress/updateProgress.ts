import { AppConfig } from "../../core/AppConfig";
import type { AppDataState } from "../../core/stores/AppDataState";
import { AppId } from "../../core/AppId";
import { scoresShouldBeUploaded } from "../../core/stores/leaderboardMarks";
import { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import {
  createChapterState,
  createLevelState,
  type ChapterState,
  type ClassicModeState,
  type EasyModeState,
  type LevelState,
  type Progress,
} from "../../core/stores/modeStates";
import { listNumbers } from "../../core/utils/listNumbers";
import { Achievement } from "../achievements/Achievement";
import { Achievements } from "../achievements/Achievements";
import * as classic from "../classicNumbering";
import { updateCompletionAchievements } from "../achievements/completionAchievements";
import * as easy from "../easyNumbering";

/**
 * Derives from the stored results of an app all that follows from them: sums, completed drills, open chapters and
 * achievements. It works in place on the state being built and tells nobody.
 */
export function updateProgress(app: AppId, state: AppDataState, nowMs: number): void {
  updateClassicMode(app, state, nowMs);
  if (app === AppId.ZAV) updateEasyMode(state, nowMs);
  updateArcadeMode(state, nowMs);
  updateCompletionAchievements(app, state, Math.round(nowMs / 1000));
}

function updateClassicMode(app: AppId, state: AppDataState, nowMs: number): void {
  const { classicModeState: mode } = state;
  const levels: LevelState[] = [];
  for (const level of listNumbers(classic.getNumberOfLevels(app))) {
    const chapters = listNumbers(classic.getNumberOfChapters(app, level)).flatMap((chapter) => {
      const next = classic.getNextChapter(app, { level, chapter });
      const drills = listNumbers(classic.getNumberOfDrills(app, level, chapter));
      const place = {
        key: classic.getChapterKey(app, level, chapter),
        drillNumbers: drills.map((drill) => classic.getNumber(app, level, chapter, drill)),
        nextKey: next && classic.getChapterKey(app, next.level, next.chapter),
      };
      return updateChapter(app, state, mode, place, nowMs) ?? [];
    });
    if (chapters.length === 0) continue;
    const record = (mode.levels[level] ??= createLevelState());
    levels.push(record);
    if (addUpProgress(record, chapters, nowMs) && AppConfig[app].classicModeScoringEnabled) {
      scoresShouldBeUploaded({ type: LeaderboardNodeType.ClassicMode, data: level }, state);
    }
  }
  addUpProgress(mode, levels, nowMs);
}

function updateEasyMode(state: AppDataState, nowMs: number): void {
  const app = AppId.ZAV;
  const { easyModeState: mode } = state;
  const chapters = listNumbers(easy.getNumberOfChapters()).flatMap((chapter) => {
    const drillNumbers = listNumbers(easy.getNumberOfDrills(chapter)).map((drill) => easy.getNumber(chapter, drill));
    const place = { key: chapter, drillNumbers, nextKey: easy.getNextChapter({ chapter })?.chapter };
    return updateChapter(app, state, mode, place, nowMs) ?? [];
  });
  if (addUpProgress(mode, chapters, nowMs)) scoresShouldBeUploaded({ type: LeaderboardNodeType.EasyMode }, state);
}

function updateArcadeMode(state: AppDataState, nowMs: number): void {
  const { arcadeModeState: mode } = state;
  if (addUpScores(mode, Object.values(mode.drills), nowMs)) {
    scoresShouldBeUploaded({ type: LeaderboardNodeType.ArcadeMode }, state);
  }
}

interface ChapterPlace {
  readonly key: number;
  readonly drillNumbers: readonly number[];
  /** The chapter that opens once this one is completed. */
  readonly nextKey?: number;
}

/** Answers the record of the chapter, which is missing as long as there is nothing to record. */
function updateChapter(
  app: AppId,
  state: AppDataState,
  { chapters, drills }: ClassicModeState | EasyModeState,
  { key, drillNumbers, nextKey }: ChapterPlace,
  nowMs: number,
): ChapterState | undefined {
  const results = drillNumbers.flatMap((number) => drills[number] ?? []);
  if (results.length > 0) chapters[key] ??= createChapterState();
  const chapter = chapters[key];
  if (!chapter) return undefined;

  addUpScores(chapter, results, nowMs);
  chapter.completion = results.filter(({ stars }) => stars >= AppConfig[app].requiredStars).length;
  chapter.fiveStarsCompletion = results.filter(({ stars }) => stars === 5).length;

  const nowSeconds = Math.round(nowMs / 1000);
  if (chapter.completion === drillNumbers.length) {
    Achievements.unlockAchievement(state, Achievement.EveryChapterHasAnEnding, nowSeconds);
    if (nextKey !== undefined) (chapters[nextKey] ??= createChapterState()).unlocked = true;
  }
  if (chapter.fiveStarsCompletion === drillNumbers.length) {
    Achievements.unlockAchievement(state, Achievement.PerfectionIsOfThisWorld, nowSeconds);
  }
  return chapter;
}

type Scored = Pick<Progress, "score" | "lastUpdated">;

/** Brings the sums of a level or a mode up to date with its parts, and tells whether the score has changed. */
function addUpProgress(total: Progress, parts: readonly Progress[], nowMs: number): boolean {
  total.completion = parts.reduce((sum, { completion }) => sum + completion, 0);
  total.fiveStarsCompletion = parts.reduce((sum, { fiveStarsCompletion }) => sum + fiveStarsCompletion, 0);
  return addUpScores(total, parts, nowMs);
}

function addUpScores(total: Scored, parts: readonly Scored[], nowMs: number): boolean {
  let [score, lastUpdated] = [0, 0];
  for (const part of parts) {
    if (part.score <= 0) continue;
    score += part.score;
    lastUpdated = Math.max(lastUpdated, part.lastUpdated);
    // A result that came from the cloud without a time gets one here.
    part.lastUpdated ||= nowMs;
  }
  if (score === total.score) return false;
  total.score = score;
  total.lastUpdated = lastUpdated;
  return true;
}
