import type { DrillStats } from "../../core/stores/DrillStats";
import type { DrillQuestion } from "./DrillQuestion";

/** Counts an answered question. */
export function addToStats(stats: DrillStats, { correct, responseTime }: DrillQuestion): void {
  const total = stats.averageResponseTime * stats.numberOfQuestions + responseTime;
  stats.numberOfQuestions++;
  if (correct) stats.numberOfCorrectQuestions++;
  stats.averageResponseTime = Math.trunc(total / stats.numberOfQuestions);
  stats.maximumResponseTime = Math.max(stats.maximumResponseTime, responseTime);
  // 0 stands for none yet.
  const { minimumResponseTime: minimum } = stats;
  stats.minimumResponseTime = minimum > 0 ? Math.min(minimum, responseTime) : responseTime;
}
