import { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";
import { formatTime } from "./formatTime";
import type { Shortfall } from "./getShortfall";
import { isMeasuredInPrecision } from "./isMeasuredInPrecision";

/** One line of the score details. */
interface ScoreDetail {
  /** The end of the key of its label. */
  readonly name: string;
  readonly value: string;
  /** The end of the key of the text that explains it. */
  readonly explanation: string;
  /** The value is what stands between the user and the required stars. */
  readonly isCritical?: boolean;
}

/** In groups that belong together. */
export function listScoreDetails(results: DrillResultsProps, shortfall: Shortfall): ScoreDetail[][] {
  return [
    listStars(results),
    listPoints(results),
    listQuestions(results, shortfall),
    listTimes(results, shortfall),
  ].filter((group) => group.length > 0);
}

function listStars({ stats, scoring, drillProps }: DrillResultsProps): ScoreDetail[] {
  if (!scoring.givesStars) return [];
  const program = drillProps.type === DrillMode.CustomProgramDrill ? drillProps.customProgram : undefined;
  const unlocksChapters = program ? program.isProgressivelyUnlocked() : drillProps.app === AppId.ZAV;
  const explanation = unlocksChapters ? "stars" : scoring.requiredStars > 0 ? "stars_unlocked" : "stars_not_required";
  return [{ name: "stars", value: `${stats.stars}/5`, explanation, isCritical: stats.stars < scoring.requiredStars }];
}

function listPoints(results: DrillResultsProps): ScoreDetail[] {
  const { drillProps, stats, previousStats, highScore, scoring } = results;
  const isArcade = drillProps.type === DrillMode.Arcade;
  const isTimeLimitForced = scoring.forcedTimeLimit && scoring.requiredStars > 0;
  const details: ScoreDetail[] = [
    {
      name: "score",
      value: String(getBaseScore(results)),
      explanation: isArcade ? "score_arcade" : isTimeLimitForced ? "score_forced_time_limit" : "score",
    },
  ];
  if (!isArcade) {
    const name = isMeasuredInPrecision(drillProps) ? "precision_bonus" : "time_bonus";
    const explanation = scoring.bonusPoints === 1 ? `${name}_1point` : name;
    details.push({ name, value: String(Math.max(0, stats.timeBonus)), explanation });
  }
  details.push({ name: "total_score", value: String(stats.score), explanation: "total_score" });
  if (previousStats.score > 0) {
    const name = highScore ? "previous_high_score" : "high_score";
    details.push({ name, value: String(previousStats.score), explanation: name });
  }
  return details;
}

/** What the answers have earned. A run that was too slow has lost points on them already. */
export function getBaseScore({ stats }: DrillResultsProps): number {
  return stats.score - Math.max(0, stats.timeBonus);
}

function listQuestions({ stats, scoring }: DrillResultsProps, { questionsToRequiredStars }: Shortfall): ScoreDetail[] {
  const { numberOfQuestions, numberOfCorrectQuestions } = stats;
  const outOfAll = (questions: number) => `${questions}/${numberOfQuestions}`;
  const isCritical = questionsToRequiredStars > 0;
  const correct = { name: "correct_questions", value: outOfAll(numberOfCorrectQuestions), isCritical };
  const needed = {
    name: "questions_to_earn_required_stars",
    value: outOfAll(numberOfQuestions - scoring.getMaxWrongAnswers(scoring.requiredStars)),
  };
  return (isCritical ? [correct, needed] : [correct]).map((detail) => ({ ...detail, explanation: detail.name }));
}

function listTimes(results: DrillResultsProps, shortfall: Shortfall): ScoreDetail[] {
  const { drillProps, stats, scoring } = results;
  const measure = isMeasuredInPrecision(drillProps) ? "precision" : "response_time";
  const detail = (name: string, milliseconds: number, isCritical = false): ScoreDetail => ({
    name,
    value: formatTime(drillProps, milliseconds),
    explanation: name,
    isCritical,
  });
  const isTooSlow = shortfall.millisecondsToRequiredStars > 0;
  const details = [
    detail(`minimum_${measure}`, stats.minimumResponseTime),
    detail(`maximum_${measure}`, stats.maximumResponseTime),
    detail(`average_${measure}`, stats.averageResponseTime, isTooSlow),
  ];
  const highScoreTime = getHighScoreTime(results);
  if (highScoreTime !== undefined) details.push(detail(`high_score_${measure}`, highScoreTime));
  if (isTooSlow) {
    const name = isMeasuredInPrecision(drillProps) ? "precision_to_earn_required_stars" : "time_to_earn_required_stars";
    details.push(detail(name, scoring.timeLimit));
  }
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
