import type { KIVDrillType } from "../../core/KIVDrillType";
import type { DrillConfig } from "../rhythm/DrillConfig";
import { isADictationDrill } from "../rhythm/rhythmDrillTypes";
import type { PointsRule } from "./scoring";

/** Rhythm drills bring their own scoring. */
export function getRhythmScoring(type: KIVDrillType, config: DrillConfig): PointsRule {
  const { pointsPerAnswer, timeLimit, forcedTimeLimit, bonusPoints } = config;
  return {
    ...{ pointsPerAnswer, timeLimit, forcedTimeLimit, bonusPoints },
    // Answers to dictations are timed, taps are measured.
    bonusPeriodMs: isADictationDrill(type) ? 1000 : 1,
    getMaxWrongAnswers: (stars) => config.getMaxWrongAnswers(stars),
  };
}
