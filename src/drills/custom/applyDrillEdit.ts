import { compareCustomDrills, CustomDrillComparison } from "./compareCustomDrills";
import { CustomDrill } from "./CustomDrill";
import { copyTexts, hasSameTexts } from "./drillTexts";

/**
 * Carries an edit over to the drill as it is stored by now, which another device may have changed since the editor read
 * `original`. Whichever the user has left alone, the texts or the rest, stays as it is stored.
 */
export function applyDrillEdit(original: CustomDrill, edited: CustomDrill, stored: CustomDrill): CustomDrill {
  const isEdited = compareCustomDrills(original, edited) === CustomDrillComparison.ScoreIncompatible;
  const source = isEdited ? edited : stored;
  const drill = new CustomDrill(source.app, source.getString());
  copyTexts(hasSameTexts(original, edited) ? stored : edited, drill);
  return drill;
}
