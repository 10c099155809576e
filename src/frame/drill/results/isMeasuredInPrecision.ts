import { AppId } from "../../../core/AppId";
import type { KIVDrillType } from "../../../core/KIVDrillType";
import type { DrillContentProps } from "../../../drills/DrillProps";
import { isADictationDrill } from "../../../drills/rhythm/rhythmDrillTypes";

/** Where rhythms are tapped, the times of a run are distances from the beat. Elsewhere they are what an answer took. */
export function isMeasuredInPrecision({ app, drillType }: DrillContentProps): boolean {
  return app === AppId.KIV && !isADictationDrill(drillType as KIVDrillType);
}
