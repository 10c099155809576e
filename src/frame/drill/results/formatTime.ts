import { localizedRoundToPlaces } from "../../../core/utils/numbers";
import type { DrillContentProps } from "../../../drills/DrillProps";
import { isMeasuredInPrecision } from "./isMeasuredInPrecision";

/** "84ms" for the distance of a tap from its beat, "2.415s" for the time that an answer took. */
export function formatTime(drillProps: DrillContentProps, milliseconds: number, locale: string): string {
  return isMeasuredInPrecision(drillProps)
    ? `${milliseconds}ms`
    : `${localizedRoundToPlaces(milliseconds / 1000, 3, locale)}s`;
}
