import { DrillMode } from "../../../core/DrillMode";
import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";
import type { Shortfall } from "./getShortfall";
import { isMeasuredInPrecision } from "./isMeasuredInPrecision";

/** Both are the ends of keys that begin with "drcm_"; the text may name a number of stars. */
interface DrillResultsMessage {
  readonly title: string;
  readonly text: string;
  readonly stars?: number;
}

/** What the user is told about a run. Where two titles fit, `isLucky` decides, so that praise does not wear out. */
export function getDrillResultsMessage(
  results: DrillResultsProps,
  shortfall: Shortfall,
  isLucky: boolean,
): DrillResultsMessage {
  if (results.drillProps.type === DrillMode.Arcade) return getArcadeMessage(results, isLucky);
  return results.scoring.givesStars ? getStarsMessage(results, shortfall, isLucky) : getCustomMessage(results, isLucky);
}

const keepPracticing: DrillResultsMessage = { title: "great", text: "keep_practicing" };

function getCustomMessage(results: DrillResultsProps, isLucky: boolean): DrillResultsMessage {
  const { drillProps, stats } = results;
  const allCorrect = stats.numberOfCorrectQuestions === stats.numberOfQuestions;
  if (drillProps.type === DrillMode.QuickCustomDrill && drillProps.isUnsavedQuickCustomDrill) {
    return { title: allCorrect ? "perfect" : "great", text: "unsaved_custom_drill" };
  }
  if (allCorrect) return { title: "congratulations", text: "perfect_score" };
  return getHighScoreMessage(results, isLucky) ?? keepPracticing;
}

function getArcadeMessage(results: DrillResultsProps, isLucky: boolean): DrillResultsMessage {
  if (results.firstTimeCompleted) return { title: "not_bad", text: "for_a_first_time" };
  return getHighScoreMessage(results, isLucky) ?? keepPracticing;
}

function getStarsMessage(results: DrillResultsProps, shortfall: Shortfall, isLucky: boolean): DrillResultsMessage {
  const { stats, previousStats, scoring } = results;
  const { stars } = stats;
  const { requiredStars } = scoring;
  if (stars < requiredStars) return getAlmostMessage(results, shortfall);

  const requiredStarsEarned = { title: "congratulations", text: "required_stars_earned", stars: requiredStars };
  // Whoever has just reached the required stars cares more for them than for the points.
  const isAboutPoints = stars === 5 || stars > requiredStars || stars === previousStats.stars;
  const highScore = isAboutPoints ? getHighScoreMessage(results, isLucky) : undefined;
  if (highScore) return highScore;
  if (stars === 5) {
    return isLucky
      ? { title: "congratulations", text: "perfect_score" }
      : { title: "perfect", text: "stars_earned", stars };
  }
  if (stars === requiredStars) return requiredStarsEarned;
  if (stars === 4) return { title: "almost_perfect", text: "stars_earned", stars };
  if (requiredStars > 0) return requiredStarsEarned;
  return { title: "congratulations", text: stars === 1 ? "one_star_earned" : "stars_earned", stars };
}

/** The user cannot go on yet, and is told what is missing. */
function getAlmostMessage(results: DrillResultsProps, shortfall: Shortfall): DrillResultsMessage {
  const { firstTimeCompleted, highScore, scoring, drillProps } = results;
  const title = !firstTimeCompleted && highScore ? "making_progress" : "almost";
  const isOnlySlow = shortfall.millisecondsToRequiredStars > 0 && shortfall.questionsToRequiredStars === 0;
  if (!isOnlySlow) return { title, text: "a_few_more_right_answers", stars: scoring.requiredStars };
  return { title, text: isMeasuredInPrecision(drillProps) ? "a_little_not_precise_enough" : "a_little_too_slow" };
}

/** Absent when there is no earlier score, or a better one. */
function getHighScoreMessage(results: DrillResultsProps, isLucky: boolean): DrillResultsMessage | undefined {
  if (results.firstTimeCompleted) return undefined;
  if (results.highScore) return { title: isLucky ? "congratulations" : "making_progress", text: "high_score_beaten" };
  return results.equalScore ? { title: "congratulations", text: "high_score_equaled" } : undefined;
}
