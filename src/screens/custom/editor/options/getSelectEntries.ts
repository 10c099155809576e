import type { AppId } from "../../../../core/AppId";
import { getTexts } from "../../../../core/texts/getTexts";
import type { TextKey } from "../../../../core/texts/TextKey";
import type { SelectEntry } from "../../../../frame/options/selectEntries";

/**
 * The entries of a select, from a list of an app's table of option keys: their values count up from `firstValue`. Made
 * at every draw, which costs a few look-ups and so always shows the present language.
 */
export function getSelectEntries(
  app: AppId,
  keys: readonly TextKey<"custom_drills">[],
  firstValue: number,
): SelectEntry<number>[] {
  const { getString } = getTexts(app);
  return keys.map((key, place) => ({ value: firstValue + place, label: getString(key, "custom_drills") }));
}
