/** One question of an ear-training or music-reading drill. Times are whole milliseconds of the page's own clock. */
export interface DrillQuestion {
  answered: boolean;
  correct: boolean;
  /** When the time to answer began; -1 until then. */
  startTime: number;
  /** -1 until the input that decides. */
  responseTime: number;
  /** The countdown of an arcade drill answered in place of the user. */
  isAnArcadeTimeout: boolean;
}

export function createDrillQuestion(startTime = -1): DrillQuestion {
  return { answered: false, correct: false, startTime, responseTime: -1, isAnArcadeTimeout: false };
}
