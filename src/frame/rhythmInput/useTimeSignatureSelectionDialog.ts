import { AppId } from "../../core/AppId";
import { selectableTimeSignatures } from "../../music/rhythm/selectableTimeSignatures";
import type { TimeSignature } from "../../music/rhythm/TimeSignature";
import { useChoiceDialog } from "../dialogs/useChoiceDialog";
import { useTexts } from "../useTexts";

/** Gives the way to ask for a meter: any, or one of those `allowed`. */
export function useTimeSignatureSelectionDialog(
  allowed = selectableTimeSignatures,
): (onChosen: (timeSignature: TimeSignature) => void) => void {
  const { getString } = useTexts(AppId.KIV);
  const ask = useChoiceDialog();
  return (onChosen) => {
    const offered = selectableTimeSignatures.filter((meter) => allowed.some((other) => other.equals(meter)));
    const title = getString("custom_drill_select_time_signature_dialog", "custom_drills");
    ask({ title, labels: offered.map(String) }, (index) => onChosen(offered[index]!));
  };
}
