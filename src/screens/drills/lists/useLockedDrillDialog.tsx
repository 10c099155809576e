import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import type { TextKey } from "../../../core/texts/TextKey";
import { useInfoDialog } from "../../../frame/dialogs/useInfoDialog";
import { useTexts } from "../../../frame/useTexts";

/** Gives the way to tell a user why a drill does not open. Custom programs have a text of their own. */
export function useLockedDrillDialog(
  textKey: TextKey<"dialogs"> = "dialog_locked_drill_bought",
  stars: number = AppConfig[AppId.ZAV].requiredStars,
): () => void {
  const { getString, formatString } = useTexts();
  const title = getString("dialog_locked_drill_title", "dialogs");
  return useInfoDialog(title, formatString(textKey, "dialogs", { stars }));
}
