import { AppId } from "../../../core/AppId";
import type { KIVDrillType } from "../../../core/KIVDrillType";
import type { DrillContentProps } from "../../../drills/DrillProps";
import { isADictationDrill } from "../../../drills/rhythm/rhythmDrillTypes";

/** Whether a run's times are distances from the beat, as in tapped rhythms, and not the times that answers took. */
export function isMeasuredInPrecision({ app, drillType }: DrillContentProps): boolean {
  return app === AppId.KIV && !isADictationDrill(drillType as KIVDrillType);
}
