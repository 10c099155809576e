import { formatMilliseconds, formatSeconds } from "../../../core/texts/formatNumbers";
import type { DrillContentProps } from "../../../drills/DrillProps";
import { isMeasuredInPrecision } from "./isMeasuredInPrecision";

/** "84ms" for the distance of a tap from its beat, "2.415s" for the time that an answer took. */
export function formatTime(drillProps: DrillContentProps, milliseconds: number): string {
  return isMeasuredInPrecision(drillProps) ? formatMilliseconds(milliseconds) : formatSeconds(milliseconds / 1000, 3);
}
