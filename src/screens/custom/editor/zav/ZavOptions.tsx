/*
 * Frames the option rows and works out the step number and the way back from the list of chooser
 * steps.
 */
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import { createZavOptionRules, hasOwnOptions } from "../../../../training/editor/zav/zavOptions";
import { getChooserSteps } from "../../../../training/editor/zav/zavStepOrder";
import type { EditorContext } from "../EditorContext";
import { CustomDrillEditOptions } from "../options/CustomDrillEditOptions";
import { useDrillOptions } from "../options/useDrillOptions";
import { ZavOptionRows } from "./ZavOptionRows";

export function ZavOptions(context: EditorContext) {
  const { customDrill } = context;
  const choosers = getChooserSteps(customDrill);
  // Goes to the last chooser if there is one. Without choosers, an existing drill is saved and
  // left, while a new one returns to the type selection.
  const goBack = () => {
    const previous = choosers.at(-1);
    if (!previous && context.isExisting) context.saveAndLeave();
    else context.setStep(previous ?? CustomDrillEditStep.TypeSelect);
  };
  const options = useDrillOptions(context, createZavOptionRules, goBack);
  // Type selection is step 1, so two choosers make this step 4.
  return (
    <CustomDrillEditOptions context={context} step={choosers.length + 2} options={options}>
      {hasOwnOptions(customDrill.type) && <ZavOptionRows context={context} options={options} />}
    </CustomDrillEditOptions>
  );
}
