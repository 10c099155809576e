import { DrillMode } from "../../core/DrillMode";
import type { DrillStats } from "../../core/stores/DrillStats";
import type { ZAVDrillConfig } from "./ZAVDrillConfig";

/** Arcade drills end by wrong answers, the others with their last question, and those without one never. */
export function isRunOver(config: ZAVDrillConfig, stats: DrillStats): boolean {
  const { numberOfQuestions, numberOfCorrectQuestions } = stats;
  if (config.drillMode === DrillMode.Arcade) {
    return numberOfQuestions - numberOfCorrectQuestions >= config.maxWrongAnswers;
  }
  return !config.isInfinite && numberOfQuestions >= config.totalNumberOfQuestions;
}
