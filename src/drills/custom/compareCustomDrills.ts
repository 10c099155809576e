import { AppId } from "../../core/AppId";
import { arrayEquals } from "../../core/utils/lists";
import type { CustomDrill } from "./CustomDrill";
import { hasSameTexts, isTextKey } from "./drillTexts";

/** Whether the scores of a drill still count after a change. */
export enum CustomDrillComparison {
  Equal = 0,
  ScoreCompatible = 1,
  ScoreIncompatible = 2,
}

export function compareCustomDrills(stored: CustomDrill, edited: CustomDrill): CustomDrillComparison {
  if (stored.type !== edited.type) return CustomDrillComparison.ScoreIncompatible;
  // Read first: until then a rhythm drill repeats its number of questions among its properties.
  if (stored.app === AppId.KIV && !stored.getDrillConfig().equals(edited.getDrillConfig())) {
    return CustomDrillComparison.ScoreIncompatible;
  }
  const keys = new Set([...stored.getPropertyKeys(), ...edited.getPropertyKeys()]);
  const changed = [...keys].filter((key) => !arrayEquals(stored.getPropertyArray(key), edited.getPropertyArray(key)));
  if (!changed.every(isTextKey)) return CustomDrillComparison.ScoreIncompatible;
  return hasSameTexts(stored, edited) ? CustomDrillComparison.Equal : CustomDrillComparison.ScoreCompatible;
}
