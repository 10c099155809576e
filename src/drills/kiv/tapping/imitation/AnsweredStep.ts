import type { Bar } from "../../../../music/rhythm/Bar";

/** The texts that appear one after the other once a question is answered. */
export enum AnsweredStep {
  Correct = 1,
  KeepPracticing = 2,
  GoOn = 3,
}

const shortestStepNanos = 1_200_000_000;

/** The texts change on a beat, so that they disturb nobody who is still tapping. */
export function getAnsweredStep(firstBar: Bar, nanosSinceAnswer: number): AnsweredStep {
  const stepNanos = firstBar.getBeatTimecodes(0).find((beat) => beat >= shortestStepNanos) ?? firstBar.getDuration();
  return Math.min(AnsweredStep.GoOn, AnsweredStep.Correct + Math.floor(nanosSinceAnswer / stepNanos));
}
