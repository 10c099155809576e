import { AppId } from "../AppId";

/** The result of one run of a drill. Times are whole milliseconds. */
export interface DrillStats {
  stars: number;
  /** With the time bonus. */
  score: number;
  /** Negative when a slow run is held below the stars it needs. */
  timeBonus: number;
  numberOfQuestions: number;
  numberOfCorrectQuestions: number;
  averageResponseTime: number;
  minimumResponseTime: number;
  maximumResponseTime: number;
}

export function createDrillStats(app: AppId): DrillStats {
  // In Kivrel a tap can be right to the millisecond, so there 0 is a result and cannot mean that none exists yet.
  const noResponseYet = app === AppId.KIV ? -1 : 0;
  return {
    stars: 0,
    score: 0,
    timeBonus: 0,
    numberOfQuestions: 0,
    numberOfCorrectQuestions: 0,
    averageResponseTime: 0,
    minimumResponseTime: noResponseYet,
    maximumResponseTime: noResponseYet,
  };
}
