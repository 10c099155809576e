/** The judgement of one tap. */
export interface DrillFeedback {
  /** The note that it was taken for, among those that are struck. */
  readonly noteValueIndex: number;
  /** In nanoseconds: by how much it came later than that note. */
  readonly delta: number;
  readonly correct: boolean;
}

/** How far the taps are from their notes on average, in whole milliseconds. */
export function getPrecisionMs(feedbacks: readonly DrillFeedback[]): number {
  const sumNanos = feedbacks.reduce((sum, { delta }) => sum + Math.abs(delta), 0);
  return Math.floor(sumNanos / (feedbacks.length * 1_000_000));
}
