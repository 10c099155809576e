import { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { formatGrouped } from "../../../core/texts/formatNumbers";
import type { TextKey } from "../../../core/texts/TextKey";
import { getNextChapter } from "../../../drills/classicNumbering";
import * as easyNumbering from "../../../drills/easyNumbering";
import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";
import { formatMeasuredTime, formatTime } from "./formatTime";
import type { Shortfall } from "./getShortfall";
import { isMeasuredInPrecision } from "./isMeasuredInPrecision";
import { getMeasureTexts } from "./measureTexts";

/** One line of the score details. */
interface ScoreDetail {
  readonly label: TextKey<"drill_results">;
  readonly value: string;
  readonly explanation: TextKey<"drill_results">;
  /** The value is what stands between the user and the required stars. */
  readonly isCritical?: boolean;
}

/** In groups that belong together. */
export function listScoreDetails(results: DrillResultsProps, shortfall: Shortfall): ScoreDetail[][] {
  return [
    listStars(results, shortfall),
    listPoints(results),
    listQuestions(results, shortfall),
    listTimes(results, shortfall),
  ].filter((group) => group.length > 0);
}

function listStars(
  { stats, scoring, drillProps }: DrillResultsProps,
  { millisecondsToRequiredStars }: Shortfall,
): ScoreDetail[] {
  if (!scoring.givesStars) return [];
  const explanation =
    millisecondsToRequiredStars > 0
      ? "drill_results_details_helpers_stars_time_limit"
      : canOpenChapter(drillProps)
        ? "drill_results_details_helpers_stars"
        : scoring.requiredStars > 0
          ? "drill_results_details_helpers_stars_unlocked"
          : "drill_results_details_helpers_stars_not_required";
  const isCritical = stats.stars < scoring.requiredStars;
  return [{ label: "drill_results_details_stars", value: `${stats.stars}/5`, explanation, isCritical }];
}

/** Whether there is a chapter that waits for the stars of this one. */
function canOpenChapter(drillProps: DrillResultsProps["drillProps"]): boolean {
  if (drillProps.type === DrillMode.CustomProgramDrill) {
    const { customProgram: program, customProgramDrill: drill } = drillProps;
    return program.isProgressivelyUnlocked() && program.getDrillChapter(drill.uid) !== program.chapters.at(-1);
  }
  if (drillProps.app !== AppId.ZAV || SettingsStore.getState()[AppId.ZAV].freeProgression) return false;
  if (drillProps.type === DrillMode.Easy) return easyNumbering.getNextChapter(drillProps) !== undefined;
  return drillProps.type === DrillMode.Classic && getNextChapter(drillProps.app, drillProps) !== undefined;
}

function listPoints(results: DrillResultsProps): ScoreDetail[] {
  const { drillProps, stats, previousStats, highScore, scoring } = results;
  const isArcade = drillProps.type === DrillMode.Arcade;
  // The average of taps that are right is always within the limit.
  const isTimeLimitForced = scoring.forcedTimeLimit && scoring.requiredStars > 0 && !isMeasuredInPrecision(drillProps);
  const details: ScoreDetail[] = [
    {
      label: "drill_results_details_score",
      value: formatGrouped(getBaseScore(results)),
      explanation: isArcade
        ? "drill_results_details_helpers_score_arcade"
        : isTimeLimitForced
          ? "drill_results_details_helpers_score_forced_time_limit"
          : "drill_results_details_helpers_score",
    },
  ];
  if (!isArcade) {
    const { label, explanation, explanationOfOnePoint } = getMeasureTexts(drillProps).bonus;
    details.push({
      label,
      value: formatGrouped(Math.max(0, stats.timeBonus)),
      explanation: scoring.bonusPoints === 1 ? explanationOfOnePoint : explanation,
    });
  }
  details.push({
    label: "drill_results_details_total_score",
    value: formatGrouped(stats.score),
    explanation: isArcade ? "drill_results_details_helpers_score_arcade" : "drill_results_details_helpers_total_score",
  });
  if (previousStats.score > 0) {
    details.push({
      label: highScore ? "drill_results_details_previous_high_score" : "drill_results_details_high_score",
      value: formatGrouped(previousStats.score),
      explanation: highScore
        ? "drill_results_details_helpers_previous_high_score"
        : "drill_results_details_helpers_high_score",
    });
  }
  return details;
}

/** The points for the answers alone. A run that was too slow has lost points on them already. */
export function getBaseScore({ stats }: DrillResultsProps): number {
  return stats.score - Math.max(0, stats.timeBonus);
}

function listQuestions({ stats, scoring }: DrillResultsProps, { questionsToRequiredStars }: Shortfall): ScoreDetail[] {
  const { numberOfQuestions, numberOfCorrectQuestions } = stats;
  const outOfAll = (questions: number) => `${questions}/${numberOfQuestions}`;
  const isCritical = questionsToRequiredStars > 0;
  const correct: ScoreDetail = {
    label: "drill_results_details_correct_questions",
    value: outOfAll(numberOfCorrectQuestions),
    explanation: "drill_results_details_helpers_correct_questions",
    isCritical,
  };
  if (!isCritical) return [correct];
  const needed: ScoreDetail = {
    label: "drill_results_details_questions_to_earn_required_stars",
    value: outOfAll(numberOfQuestions - scoring.getMaxWrongAnswers(scoring.requiredStars)),
    explanation: "drill_results_details_helpers_questions_to_earn_required_stars",
  };
  return [correct, needed];
}

function listTimes(results: DrillResultsProps, shortfall: Shortfall): ScoreDetail[] {
  const { drillProps, stats, scoring } = results;
  const texts = getMeasureTexts(drillProps);
  const measured = (milliseconds: number) => formatMeasuredTime(drillProps, stats, milliseconds);
  const isTooSlow = shortfall.millisecondsToRequiredStars > 0;
  const details: ScoreDetail[] = [
    { ...texts.minimum, value: measured(stats.minimumResponseTime) },
    { ...texts.maximum, value: measured(stats.maximumResponseTime) },
    { ...texts.average, value: measured(stats.averageResponseTime), isCritical: isTooSlow },
  ];
  const highScoreTime = getHighScoreTime(results);
  if (highScoreTime !== undefined) details.push({ ...texts.ofHighScore, value: formatTime(drillProps, highScoreTime) });
  if (isTooSlow) details.push({ ...texts.forRequiredStars, value: formatTime(drillProps, scoring.timeLimit) });
  return details;
}

/** The average that would have equalled the high score, where speed is all that was missing. */
function getHighScoreTime(results: DrillResultsProps): number | undefined {
  const { drillProps, stats, previousStats, scoring, highScore, equalScore } = results;
  // A run that has lost stars for being slow has lost points too, and no bonus would bring those back.
  const isPerfect = scoring.givesStars ? stats.stars === 5 : stats.numberOfCorrectQuestions === stats.numberOfQuestions;
  if (drillProps.type === DrillMode.Arcade || !isPerfect || highScore || equalScore) return undefined;
  const missingBonus = previousStats.score - stats.numberOfQuestions * scoring.pointsPerAnswer;
  // Down to whole milliseconds: a fraction more would miss the score by a point.
  return Math.floor(scoring.timeLimit - (missingBonus * scoring.bonusPeriodMs) / scoring.bonusPoints);
}
