import { AppId } from "../../core/AppId";
import { selectableTimeSignatures } from "../../music/rhythm/selectableTimeSignatures";
import type { TimeSignature } from "../../music/rhythm/TimeSignature";
import { useChoiceDialog } from "../dialogs/useChoiceDialog";
import { useTexts } from "../useTexts";

/** Gives the way to ask for a meter: any, or one of those `allowed`. Enter stays in the present one. */
export function useTimeSignatureSelectionDialog(
  allowed = selectableTimeSignatures,
): (present: TimeSignature | undefined, onChosen: (timeSignature: TimeSignature) => void) => void {
  const { getString } = useTexts(AppId.KIV);
  const ask = useChoiceDialog();
  return (present, onChosen) => {
    const offered = selectableTimeSignatures.filter((meter) => allowed.some((other) => other.equals(meter)));
    const title = getString("custom_drill_select_time_signature_dialog", "custom_drills");
    const presentIndex = offered.findIndex((meter) => present?.equals(meter));
    const choices = { title, labels: offered.map(String), startIndex: Math.max(presentIndex, 0) };
    ask(choices, (index) => onChosen(offered[index]!));
  };
}
