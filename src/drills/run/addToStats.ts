import type { DrillStats } from "../../core/stores/DrillStats";
import type { DrillQuestion } from "./DrillQuestion";

/** Counts an answered question. */
export function addToStats(stats: DrillStats, { correct, responseTime }: DrillQuestion): void {
  const { numberOfQuestions: before, minimumResponseTime: minimum } = stats;
  // An answer that came before the last note counts as 0 here too, or the average could be below the fastest time.
  stats.minimumResponseTime = before === 0 ? responseTime : Math.min(minimum, responseTime);
  stats.maximumResponseTime = Math.max(stats.maximumResponseTime, responseTime);
  stats.averageResponseTime = Math.trunc((stats.averageResponseTime * before + responseTime) / (before + 1));
  stats.numberOfQuestions++;
  if (correct) stats.numberOfCorrectQuestions++;
}
