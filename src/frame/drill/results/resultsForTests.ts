/*
 * Builds the props of a results screen from a few numbers, so that tests need not play a drill.
 * The run is laid over fresh statistics, scored by the rule of the drill itself, and then compared
 * with an earlier best.
 */
import { createDrillStats, type DrillStats } from "../../../core/stores/DrillStats";
import type { KIVDrillType } from "../../../core/KIVDrillType";
import { AppId } from "../../../core/AppId";
import type { DrillProps } from "../../../drills/DrillProps";
import type { DrillResultsProps } from "../../../drills/run/DrillResultsProps";
import { getDrill } from "../../../drills/getDrill";
import { getScoringRule } from "../../../drills/scoring/getScoringRule";
import { scoreRun } from "../../../drills/scoring/scoring";
import { DrillConfig } from "../../../drills/rhythm/DrillConfig";

interface Run {
  of: number;
  correct: number;
  averageMs: number;
}

/** The results of an invented run, judged as the drill judges it. Without a best result it is the first one. */
export function finish(
  drill: DrillProps,
  { of, correct, averageMs }: Run,
  best?: Partial<DrillStats>,
): DrillResultsProps {
  const { app } = drill;
  const drillProps = { ...drill, drillType: getDrill(drill).type };
  // Only this app gets a configuration; for the others the scoring rule receives undefined.
  const config = app === AppId.KIV ? DrillConfig.getDefaultConfig(drillProps.drillType as KIVDrillType) : undefined;
  const stats = {
    ...createDrillStats(app),
    ...{ numberOfQuestions: of, numberOfCorrectQuestions: correct, averageResponseTime: averageMs },
  };
  const scoring = getScoringRule(drillProps, of, config);
  // Must run before the comparisons below, which read the score from stats.
  scoreRun(stats, scoring);
  // A partial best keeps the fresh defaults for whatever it leaves out, so pass a score when the
  // comparison matters. Equalling it sets equalScore but not highScore.
  const previousStats = { ...createDrillStats(app), ...best };
  return {
    ...{ app, items: {}, drillProps, accentColor: "#36778e", scoring, stats, previousStats },
    firstTimeCompleted: !best,
    highScore: stats.score > previousStats.score,
    equalScore: stats.score === previousStats.score,
  } as DrillResultsProps;
}
