import { useState } from "react";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { getLastCustomDrill } from "../../../drills/custom/lastCustomDrill";
import { CustomDrillEditStep } from "../../../training/editor/CustomDrillEditStep";
import { rememberChoices } from "../../../training/editor/editorMemory";
import type { ChoiceRules } from "../../../training/editor/ChoiceRules";
import type { EditorContext } from "./EditorContext";
import { useCustomDrillWarning } from "./useCustomDrillWarning";
import { useOnStepLeft } from "./useStepNavigation";

/** Holds what is chosen on a step, remembers it when the step goes, and gives the step its ways out. */
export function useChoice<Choice>(context: EditorContext, rules: ChoiceRules<Choice>) {
  const { app, customDrill: drill, setStep } = context;
  const [choice, setChoice] = useState(() => rules.read(drill, getLastCustomDrill(app, drill.type)));
  const warn = useCustomDrillWarning(app);
  useOnStepLeft(() => rememberChoices(drill, (remembered) => rules.apply(choice, remembered)));

  /** A choice with a problem is refused, and the step stays. */
  const goOnTo = (step: CustomDrillEditStep) => {
    const problem = rules.findProblem(choice, drill);
    if (problem) return warn(problem);
    rules.apply(choice, drill);
    setStep(step);
  };

  /** Whatever is chosen is kept, as it will be tested on the way forward. */
  const goBackTo = (step: CustomDrillEditStep) => {
    rules.apply(choice, drill);
    setStep(step);
    return true;
  };

  /** Back from the step after the type. An existing drill has no type step: it is saved, if it could be played. */
  const goBack = (isPlayable: (changed: CustomDrill) => boolean = () => !rules.findProblem(choice, drill)) => {
    if (!context.isExisting) return goBackTo(CustomDrillEditStep.TypeSelect);
    const changed = new CustomDrill(app, drill.getString());
    rules.apply(choice, changed);
    if (!isPlayable(changed)) return false;
    rules.apply(choice, drill);
    context.saveAndLeave();
    return true;
  };

  return { choice, setChoice, warn, goOnTo, goBackTo, goBack };
}
