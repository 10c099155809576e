/*
 * Switches free progression, asking for confirmation on the way on but not on the way off. The
 * switch is tied to the stored value, so it does not move while the question is open.
 */
import type { AppId } from "../../../core/AppId";
import { SwitchOption } from "../../../frame/options/SwitchOption";
import { useTexts } from "../../../frame/useTexts";
import { useConfirmDialog } from "../../../frame/dialogs/useConfirmDialog";
import { useSetting } from "../useSetting";

/** Opens every drill, after a warning. */
export function FreeProgressionSetting({ app }: { app: AppId.ZAV }) {
  const { getString } = useTexts(app);
  const [isFree, setIsFree] = useSetting(app, "freeProgression");
  const confirm = useConfirmDialog(app);
  const warn = () =>
    confirm({
      title: getString("pref_free_progression_warning_title", "settings"),
      text: getString("pref_free_progression_warning", "settings"),
      confirmLabel: getString("dialog_enable", "dialogs"),
      enterPresses: "right",
    });
  // The order of the operands keeps the dialog away when the switch is turned off: false ends the
  // expression before warn is called. When it is turned on, the answer itself is stored, so a
  // cancelled warning writes false, the value that was there already.
  const change = async (isWanted: boolean) => setIsFree(isWanted && (await warn()));
  return (
    <SwitchOption
      title={getString("pref_title_free_progression", "settings")}
      description={getString(isFree ? "pref_free_progression_enabled" : "pref_free_progression_disabled", "settings")}
      value={isFree}
      onChange={(isWanted) => void change(isWanted)}
    />
  );
}
