import type { DrillStats } from "../../../../core/stores/DrillStats";
import type { DrillFeedback } from "../DrillFeedback";

/** The precision of a reading is that of all its good taps, also of those in a staff that went wrong. */
export class ReadingPrecision {
  private numberOfTaps = 0;
  private sumNanos = 0;

  constructor(private readonly stats: DrillStats) {}

  add(feedbacks: readonly DrillFeedback[]): void {
    const { stats } = this;
    for (const { delta } of feedbacks.filter(({ correct }) => correct)) {
      const precisionMs = Math.floor(Math.abs(delta) / 1_000_000);
      this.numberOfTaps++;
      this.sumNanos += Math.abs(delta);
      stats.averageResponseTime = Math.floor(this.sumNanos / (this.numberOfTaps * 1_000_000));
      stats.maximumResponseTime = Math.max(stats.maximumResponseTime, precisionMs);
      if (this.numberOfTaps === 1 || precisionMs < stats.minimumResponseTime) stats.minimumResponseTime = precisionMs;
    }
  }
}
