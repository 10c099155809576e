/*
 * Chooses the text keys that label and explain the measure of a finished drill. There are three
 * tables of the same outline, one for response times and two for precision, and getMeasureTexts
 * returns one of them whole, so a caller can read the same path, such as minimum.label, whatever
 * the drill measured. The tables hold keys, not wording, and as const keeps each key a literal
 * type instead of a plain string.
 */
import { KIVDrillType } from "../../../core/KIVDrillType";
import type { DrillContentProps } from "../../../drills/DrillProps";
import { isMeasuredInPrecision } from "./isMeasuredInPrecision";

/**
 * Only the bonus has a second explanation, for a bonus of exactly one point. An entry added here
 * needs its counterpart in precisionTexts, or callers can no longer read it from whichever table
 * they get.
 */
const responseTimeTexts = {
  bonus: {
    label: "drill_results_details_time_bonus",
    explanation: "drill_results_details_helpers_time_bonus",
    explanationOfOnePoint: "drill_results_details_helpers_time_bonus_1point",
  },
  minimum: {
    label: "drill_results_details_minimum_response_time",
    explanation: "drill_results_details_helpers_minimum_response_time",
  },
  maximum: {
    label: "drill_results_details_maximum_response_time",
    explanation: "drill_results_details_helpers_maximum_response_time",
  },
  average: {
    label: "drill_results_details_average_response_time",
    explanation: "drill_results_details_helpers_average_response_time",
  },
  ofHighScore: {
    label: "drill_results_details_high_score_response_time",
    explanation: "drill_results_details_helpers_high_score_response_time",
  },
  forRequiredStars: {
    label: "drill_results_details_time_to_earn_required_stars",
    explanation: "drill_results_details_helpers_time_to_earn_required_stars",
  },
} as const;

/**
 * Also the base of imitationTexts, which replaces just minimum and maximum. A change to any other
 * entry here therefore reaches both kinds of rhythm drill.
 */
const precisionTexts = {
  bonus: {
    label: "drill_results_details_precision_bonus",
    explanation: "drill_results_details_helpers_precision_bonus",
    explanationOfOnePoint: "drill_results_details_helpers_precision_bonus_1point",
  },
  minimum: {
    label: "drill_results_details_minimum_precision",
    explanation: "drill_results_details_helpers_minimum_precision",
  },
  maximum: {
    label: "drill_results_details_maximum_precision",
    explanation: "drill_results_details_helpers_maximum_precision",
  },
  average: {
    label: "drill_results_details_average_precision",
    explanation: "drill_results_details_helpers_average_precision",
  },
  ofHighScore: {
    label: "drill_results_details_high_score_precision",
    explanation: "drill_results_details_helpers_high_score_precision",
  },
  forRequiredStars: {
    label: "drill_results_details_precision_to_earn_required_stars",
    explanation: "drill_results_details_helpers_precision_to_earn_required_stars",
  },
} as const;

/** The best and the worst of an imitation are averages of whole answers. Those of a reading are single taps. */
const imitationTexts = {
  ...precisionTexts,
  minimum: {
    label: "drill_results_details_most_precise_answer",
    explanation: "drill_results_details_helpers_most_precise_answer",
  },
  maximum: {
    label: "drill_results_details_least_precise_answer",
    explanation: "drill_results_details_helpers_least_precise_answer",
  },
} as const;

/** The texts of the lines that tell how fast the answers were or, in rhythm, how far the taps were from their beats. */
export function getMeasureTexts(drillProps: DrillContentProps) {
  // This test comes first, so the drill type matters only among drills that are measured in
  // precision.
  if (!isMeasuredInPrecision(drillProps)) return responseTimeTexts;
  // The smaller the distance from the beat, the better, so for an imitation the minimum is
  // labelled as the most precise answer and the maximum as the least precise.
  return drillProps.drillType === KIVDrillType.RhythmImitation ? imitationTexts : precisionTexts;
}
