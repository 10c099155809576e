import type { DrillStats } from "../../core/stores/DrillStats";
import type { DrillQuestion } from "./DrillQuestion";

/** Counts an answered question. */
export function addToStats(stats: DrillStats, { correct, responseTime }: DrillQuestion): void {
  const total = stats.averageResponseTime * stats.numberOfQuestions + responseTime;
  stats.numberOfQuestions++;
  if (correct) stats.numberOfCorrectQuestions++;
  stats.averageResponseTime = Math.trunc(total / stats.numberOfQuestions);
  stats.maximumResponseTime = Math.max(stats.maximumResponseTime, responseTime);
  // An answer that came before its time began was not timed. It is the quickest only where there is no other.
  const { minimumResponseTime: minimum } = stats;
  if (minimum <= 0 || (responseTime > 0 && responseTime < minimum)) stats.minimumResponseTime = responseTime;
}
