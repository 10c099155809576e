import type { ZAVDrillConfig } from "../ZAVDrillConfig";
import type { ZAVDrillState } from "../ZAVDrillState";

/** Whether a run is far enough for harder questions. One without an end is so from the start. */
export function hasReached(percent: number, { stats }: ZAVDrillState, config: ZAVDrillConfig): boolean {
  return stats.numberOfQuestions >= Math.floor((config.totalNumberOfQuestions * percent) / 100);
}
