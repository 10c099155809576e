import type { DrillStats } from "../../../core/stores/DrillStats";
import { formatMilliseconds, formatSeconds } from "../../../core/texts/formatNumbers";
import type { DrillContentProps } from "../../../drills/DrillProps";
import { isMeasuredInPrecision } from "./isMeasuredInPrecision";

/** "84ms" for the distance of a tap from its beat, "2.415s" for the time that an answer took. */
export function formatTime(drillProps: DrillContentProps, milliseconds: number): string {
  return isMeasuredInPrecision(drillProps) ? formatMilliseconds(milliseconds) : formatSeconds(milliseconds / 1000, 3);
}

/** Writes one of a run's own times. Only taps that have met their notes are measured; without any, a dash stands there. */
export function formatMeasuredTime(
  drillProps: DrillContentProps,
  { numberOfCorrectQuestions, maximumResponseTime }: DrillStats,
  milliseconds: number,
): string {
  const isMeasured = numberOfCorrectQuestions > 0 || maximumResponseTime > 0 || !isMeasuredInPrecision(drillProps);
  return isMeasured ? formatTime(drillProps, milliseconds) : "–";
}
