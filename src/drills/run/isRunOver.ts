import { DrillMode } from "../../core/DrillMode";
import type { DrillStats } from "../../core/stores/DrillStats";

/** The settings that decide when a run is over. */
export interface RunLength {
  readonly drillMode: DrillMode;
  readonly maxWrongAnswers: number;
  readonly isInfinite: boolean;
  readonly totalNumberOfQuestions: number;
}

/** Arcade drills end by wrong answers, the others with their last question, and those without one never. */
export function isRunOver(config: RunLength, stats: DrillStats): boolean {
  const { numberOfQuestions, numberOfCorrectQuestions } = stats;
  if (config.drillMode === DrillMode.Arcade) {
    return numberOfQuestions - numberOfCorrectQuestions >= config.maxWrongAnswers;
  }
  return !config.isInfinite && numberOfQuestions >= config.totalNumberOfQuestions;
}
