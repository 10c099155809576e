import { type AskForMeter, getEquation, shouldAskForAMixedMeter } from "../../music/rhythm/meterChanges";
import type { TimeSignature } from "../../music/rhythm/TimeSignature";
import { useMixedMeterOptionsDialog } from "./useMixedMeterOptionsDialog";
import { useTimeSignatureSelectionDialog } from "./useTimeSignatureSelectionDialog";

/** The two questions about a new bar, one after the other. Without `allowed` every meter is offered. */
export function useMeterDialogs(allowed?: readonly TimeSignature[]): AskForMeter {
  const askForTimeSignature = useTimeSignatureSelectionDialog(allowed);
  const askForLink = useMixedMeterOptionsDialog();
  return (previousBar, onChosen, present = previousBar?.timeSignature) =>
    askForTimeSignature(present, (chosen) => {
      if (!previousBar || !shouldAskForAMixedMeter(previousBar, chosen)) return onChosen(chosen, undefined);
      askForLink((link) => onChosen(chosen, link && getEquation(link, previousBar.timeSignature, chosen)));
    });
}
