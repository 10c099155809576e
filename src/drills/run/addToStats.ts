import type { DrillStats } from "../../core/stores/DrillStats";
import type { DrillQuestion } from "./DrillQuestion";

/** Counts an answered question. */
export function addToStats(stats: DrillStats, { correct, responseTime }: DrillQuestion): void {
  const total = stats.averageResponseTime * stats.numberOfQuestions + responseTime;
  stats.numberOfQuestions++;
  if (correct) stats.numberOfCorrectQuestions++;
  stats.averageResponseTime = Math.trunc(total / stats.numberOfQuestions);
  stats.maximumResponseTime = Math.max(stats.maximumResponseTime, responseTime);
  const isFirst = stats.numberOfQuestions === 1;
  stats.minimumResponseTime = isFirst ? responseTime : Math.min(stats.minimumResponseTime, responseTime);
}
