import { AppSection } from "../../core/AppSection";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { startCloudSync } from "../../core/stores/cloudMarks";
import { DataStore } from "../../core/stores/DataStore";
import { DrillMode } from "../../core/DrillMode";
import { createDrillStats, type DrillStats } from "../../core/stores/DrillStats";
import type { UserScoreEvent } from "../../core/stores/UserScoreEvent";
import type { CustomDrill } from "../custom/CustomDrill";
import { hasSameTask } from "../custom/hasSameTask";
import { QuickCustomDrillsHelper } from "../custom/QuickCustomDrillsHelper";
import { reportStorageFailure } from "../custom/reportStorageFailure";
import type { CustomProgramDrillProps, DrillProps, QuickCustomDrillProps } from "../DrillProps";
import type { DrillResultsProps } from "./DrillResultsProps";
import { getDrill } from "../getDrill";
import { scoreRun, type ScoringRule } from "../scoring/scoring";

/** The judgement of a finished run, and how it stands against those before it. */
export type RunOutcome = Pick<
  DrillResultsProps,
  "scoring" | "previousStats" | "highScore" | "equalScore" | "firstTimeCompleted"
> & {
  /** It does not count, so it is no high score either. */
  readonly isRefused: boolean;
};

/** Scores a run that has come to its end, keeps it when none was better, and tells the user's school. */
export function finishRun(props: DrillProps, stats: DrillStats, scoring: ScoringRule, nowMs: number): RunOutcome {
  // Times that were never measured stand at -1, as when no tap of a rhythm drill has met its note.
  for (const time of ["minimumResponseTime", "averageResponseTime", "maximumResponseTime"] as const) {
    stats[time] = Math.max(0, stats[time]);
  }
  scoreRun(stats, scoring);
  const kept = keepIfBetter(props, stats, nowMs);
  const isRefused = kept === "refused";
  const previousStats = isRefused ? undefined : kept;
  queueScoreEvent(props, stats, nowMs);
  startCloudSync(props.app);
  return {
    scoring,
    previousStats: previousStats ?? createDrillStats(props.app),
    firstTimeCompleted: previousStats === undefined,
    isRefused,
    ...compareScores(stats.score, isRefused ? Infinity : (previousStats?.score ?? 0)),
  };
}

/**
 * For a run that is stored already and whose last question was answered again. A higher score is stored too, and is
 * still compared with the runs before this one. `stats` must hold the score that `finishRun` gave it.
 */
export function improveRun(props: DrillProps, stats: DrillStats, outcome: RunOutcome, nowMs: number): RunOutcome {
  const storedScore = stats.score;
  scoreRun(stats, outcome.scoring);
  if (outcome.isRefused) return outcome;
  if (stats.score > storedScore) finishRun(props, stats, outcome.scoring, nowMs);
  return { ...outcome, ...compareScores(stats.score, outcome.previousStats.score) };
}

function compareScores(score: number, scoreToBeat: number) {
  return { highScore: score > scoreToBeat, equalScore: score > 0 && score === scoreToBeat };
}

/** Returns what the run had to beat; nothing when the drill was finished for the first time. */
function keepIfBetter(props: DrillProps, stats: DrillStats, nowMs: number): DrillStats | "refused" | undefined {
  if (props.type === DrillMode.CustomProgramDrill) return props.keepResult(stats, nowMs);
  if (props.type === DrillMode.QuickCustomDrill) return keepInDrill(props, stats);
  const drill = getDrill(props);
  const previousStats = drill.hasBeenCompletedAtLeastOnce() ? drill.getState() : undefined;
  drill.storeStatsOnlyIfBetter(previousStats ?? createDrillStats(props.app), stats, nowMs);
  return previousStats;
}

/** Quick custom drills carry their best score with them. */
function keepInDrill(props: QuickCustomDrillProps, stats: DrillStats): DrillStats | undefined {
  const { app, quickCustomDrill: drill, quickCustomDrillUid: uid, isUnsavedQuickCustomDrill: isUnsaved } = props;
  const best = isUnsaved ? -1 : drill.getProperty("score", -1);
  if (stats.score > best) {
    drill.setProperty("score", stats.score);
    if (!isUnsaved) {
      QuickCustomDrillsHelper.change(app, uid, (stored) => withScore(drill, stats.score, stored)).then(
        () => startCloudSync(app),
        (thrownError: unknown) => reportStorageFailure(app, thrownError),
      );
    }
  }
  return best < 0 ? undefined : { ...createDrillStats(app), score: best };
}

/** Points are no record where another device has set a new task since the run began, or has reached more. */
function withScore(played: CustomDrill, score: number, stored: CustomDrill): CustomDrill | undefined {
  if (!hasSameTask(played, stored) || stored.getProperty("score", -1) >= score) return undefined;
  stored.setProperty("score", score);
  return stored;
}

function queueScoreEvent(props: DrillProps, { score, stars }: DrillStats, datetime: number): void {
  const place = describePlace(props);
  if (!place || !DataStore.getState().user.schoolUid) return;
  const event: UserScoreEvent = { customProgramUid: "", ...place, score, stars, datetime };
  const store = getAppDataStore(props.app);
  const waiting = store.getState().userScoreEventsToUpload ?? [];
  store.dispatch({ type: "SetUserScoreEventsToUpload", payload: { data: [...waiting, event] } });
}

/** The place under which a school lists the drill. Quick custom drills are the user's own affair. */
function describePlace(
  props: DrillProps,
): (Pick<UserScoreEvent, "section" | "drill"> & Partial<UserScoreEvent>) | undefined {
  switch (props.type) {
    case DrillMode.Classic:
      return { section: AppSection.ClassicMode, drill: `${props.level}.${props.chapter}.${props.drill}` };
    case DrillMode.Easy:
      return { section: AppSection.EasyMode, drill: `${props.chapter}.${props.drill}` };
    case DrillMode.Arcade:
      return { section: AppSection.ArcadeMode, drill: String(props.drill) };
    case DrillMode.CustomProgramDrill:
      return {
        section: AppSection.CustomTraining,
        customProgramUid: props.customProgram.uid,
        drill: getPlaceInProgram(props),
      };
    case DrillMode.QuickCustomDrill:
      return undefined;
  }
}

function getPlaceInProgram(props: CustomProgramDrillProps): string {
  const { customProgram: program, customProgramChapter: chapter, customProgramDrill: drill } = props;
  if (!chapter) return String(program.getDrillNumber(drill.uid));
  return `${program.getChapterNumber(chapter.uid)}.${chapter.getDrillNumber(drill.uid)}`;
}
