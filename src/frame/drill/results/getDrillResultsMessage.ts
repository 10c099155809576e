import { DrillMode } from "../../../core/DrillMode";
import type { TextKey } from "../../../core/texts/TextKey";
import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";
import type { Shortfall } from "./getShortfall";
import { isMeasuredInPrecision } from "./isMeasuredInPrecision";

/** The text may name a number of stars. */
interface DrillResultsMessage {
  readonly title: TextKey<"drill_results">;
  readonly text?: TextKey<"drill_results">;
  readonly stars?: number;
}

/** The message to the user about a run. If two titles fit, `isLucky` decides, so that praise does not wear out. */
export function getDrillResultsMessage(
  results: DrillResultsProps,
  shortfall: Shortfall,
  isLucky: boolean,
): DrillResultsMessage {
  if (results.drillProps.type === DrillMode.Arcade) return getArcadeMessage(results, isLucky);
  return results.scoring.givesStars ? getStarsMessage(results, shortfall, isLucky) : getCustomMessage(results, isLucky);
}

/** Nobody wants to be praised for more wrong answers than right ones. */
function getEncouragement({ stats }: DrillResultsProps): DrillResultsMessage {
  const isPoor = stats.numberOfCorrectQuestions < stats.numberOfQuestions / 2;
  return isPoor ? { title: "drcm_keep_practicing" } : { title: "drcm_great", text: "drcm_keep_practicing" };
}

function getCustomMessage(results: DrillResultsProps, isLucky: boolean): DrillResultsMessage {
  const { drillProps, stats } = results;
  const allCorrect = stats.numberOfCorrectQuestions === stats.numberOfQuestions;
  if (drillProps.type === DrillMode.QuickCustomDrill && drillProps.isUnsavedQuickCustomDrill) {
    const title = allCorrect ? "drcm_perfect" : getEncouragement(results).title;
    return { title, text: "drcm_unsaved_custom_drill" };
  }
  if (allCorrect) return { title: "drcm_congratulations", text: "drcm_perfect_score" };
  return getHighScoreMessage(results, isLucky) ?? getEncouragement(results);
}

function getArcadeMessage(results: DrillResultsProps, isLucky: boolean): DrillResultsMessage {
  if (results.firstTimeCompleted) return { title: "drcm_not_bad", text: "drcm_for_a_first_time" };
  return getHighScoreMessage(results, isLucky) ?? getEncouragement(results);
}

function getStarsMessage(results: DrillResultsProps, shortfall: Shortfall, isLucky: boolean): DrillResultsMessage {
  const { stats, previousStats, scoring } = results;
  const { stars } = stats;
  const { requiredStars } = scoring;
  if (stars < requiredStars) return getAlmostMessage(results, shortfall);

  const requiredStarsEarned: DrillResultsMessage = {
    title: "drcm_congratulations",
    text: "drcm_required_stars_earned",
    stars: requiredStars,
  };
  // Whoever has just reached the required stars cares more for them than for the points.
  const isAboutPoints = stars === 5 || stars > requiredStars || stars === previousStats.stars;
  const highScore = isAboutPoints ? getHighScoreMessage(results, isLucky) : undefined;
  if (highScore) return highScore;
  if (stars === 5) {
    return isLucky
      ? { title: "drcm_congratulations", text: "drcm_perfect_score" }
      : { title: "drcm_perfect", text: "drcm_stars_earned", stars };
  }
  if (stars === requiredStars) return requiredStarsEarned;
  if (stars === 4) return { title: "drcm_almost_perfect", text: "drcm_stars_earned", stars };
  if (requiredStars > 0) return requiredStarsEarned;
  return { title: "drcm_congratulations", text: stars === 1 ? "drcm_one_star_earned" : "drcm_stars_earned", stars };
}

/** The user cannot go on yet, and is told what is missing. */
function getAlmostMessage(results: DrillResultsProps, shortfall: Shortfall): DrillResultsMessage {
  const { firstTimeCompleted, highScore, scoring, drillProps } = results;
  const title = !firstTimeCompleted && highScore ? "drcm_making_progress" : "drcm_almost";
  const isOnlySlow = shortfall.millisecondsToRequiredStars > 0 && shortfall.questionsToRequiredStars === 0;
  if (!isOnlySlow) return { title, text: "drcm_a_few_more_right_answers", stars: scoring.requiredStars };
  return {
    title,
    text: isMeasuredInPrecision(drillProps) ? "drcm_a_little_not_precise_enough" : "drcm_a_little_too_slow",
  };
}

/** Absent when there is no earlier score, or a better one. */
function getHighScoreMessage(results: DrillResultsProps, isLucky: boolean): DrillResultsMessage | undefined {
  if (results.firstTimeCompleted) return undefined;
  if (results.highScore)
    return { title: isLucky ? "drcm_congratulations" : "drcm_making_progress", text: "drcm_high_score_beaten" };
  return results.equalScore ? { title: "drcm_congratulations", text: "drcm_high_score_equaled" } : undefined;
}
