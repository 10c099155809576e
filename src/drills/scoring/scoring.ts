import { debugLogging } from "../../core/build";
import type { DrillStats } from "../../core/stores/DrillStats";
import { Log } from "../../core/errors/Log";
import { clamp } from "../../core/utils/numbers";

/**
 * Scores that were worked out by different rules stand on different leaderboards, so whoever changes a rule of this folder
 * raises this number.
 */
export const SCORING_VERSION = 1;

/** The points that a run earns by its answers and its speed. */
export interface PointsRule {
  readonly pointsPerAnswer: number;
  /** In ms, for the average response time. */
  readonly timeLimit: number;
  /** Slower runs do not earn the required stars. */
  readonly forcedTimeLimit: boolean;
  /** Given for every `bonusPeriodMs` below the time limit when all answers are right. */
  readonly bonusPoints: number;
  readonly bonusPeriodMs: number;
  /** The number of wrong answers that a run may hold and still earn the stars. */
  readonly getMaxWrongAnswers: (stars: number) => number;
}

/** How the mode of a drill changes its scoring. */
export interface ModeRule {
  /** In arcade mode, where wrong answers end the run, every answer counts and speed earns nothing. */
  readonly countsWrongAnswers: boolean;
  readonly givesStars: boolean;
  /** What the user needs to go on; below 2 any run will do. */
  readonly requiredStars: number;
}

/** The whole rule by which the runs of a drill are judged. */
export type ScoringRule = PointsRule & ModeRule;

/** Writes the score of a finished run into its stats, and the stars where the drill gives any. */
export function scoreRun(run: DrillStats, rule: ScoringRule): void {
  const { pointsPerAnswer, getMaxWrongAnswers, requiredStars } = rule;
  const wrong = run.numberOfQuestions - run.numberOfCorrectQuestions;
  const marginMs = rule.timeLimit - run.averageResponseTime;
  const points = (rule.countsWrongAnswers ? run.numberOfQuestions : run.numberOfCorrectQuestions) * pointsPerAnswer;
  run.timeBonus = 0;

  if (rule.givesStars) {
    run.stars = [5, 4, 3, 2].find((stars) => wrong <= getMaxWrongAnswers(stars)) ?? 1;
    if (rule.forcedTimeLimit && marginMs < 0 && requiredStars > 1 && run.stars >= requiredStars) {
      run.stars = requiredStars - 1;
      // A slow run ranks below every run that earned the required stars, so it can never replace one.
      const best = (run.numberOfQuestions - getMaxWrongAnswers(requiredStars) - 1) * pointsPerAnswer;
      run.timeBonus = clamp(best, 0, points) - points;
    }
  }
  const earnsBonus = !rule.countsWrongAnswers && marginMs > 0 && wrong === 0;
  if (earnsBonus) run.timeBonus = Math.round((marginMs * rule.bonusPoints) / rule.bonusPeriodMs);

  run.score = points + run.timeBonus;
  if (debugLogging) {
    Log.D(`Score calculation result: ${run.stars} stars, ${run.score} points, timeBonus = ${run.timeBonus}`);
  }
}

/** Whatever its length, a drill is worth about as much as one of the usual length. */
export function getPointsPerAnswer(numberOfQuestions: number, usualNumber: number, usualPoints: number): number {
  return Math.round((usualNumber * usualPoints) / (numberOfQuestions * 10)) * 10;
}
