import { compareCustomDrills, CustomDrillComparison } from "./compareCustomDrills";
import { CustomDrill } from "./CustomDrill";

/** Whether points for one drill count for the other: they may differ in their texts and in the points so far. */
export function hasSameTask(one: CustomDrill, other: CustomDrill): boolean {
  return compareCustomDrills(withoutScore(one), withoutScore(other)) !== CustomDrillComparison.ScoreIncompatible;
}

function withoutScore(drill: CustomDrill): CustomDrill {
  const copy = new CustomDrill(drill.app, drill.getString());
  copy.deleteProperty("score");
  return copy;
}
