import { useState } from "react";
import type { CustomDrill } from "../../../../drills/custom/CustomDrill";
import { useForceUpdate } from "../../../../frame/useForceUpdate";
import { DrillOptions, type CommonOptions, type OwnOptionRules } from "../../../../training/editor/DrillOptions";
import type { EditorContext } from "../EditorContext";
import { useOnStepLeft, useStepNavigation } from "../useStepNavigation";

/** The values that the rows of an options step show, and the functions that they call. */
export interface OptionsStep<Options> {
  readonly values: Readonly<Options>;
  readonly updateState: <Key extends keyof Options>(key: Key, value: Options[Key]) => void;
  readonly reset: () => void;
  readonly finish: () => void;
}

/**
 * Runs the last step of any app: keeps its options, takes Back and Forward, and remembers the options when the step
 * goes. `goBack` is called once the options are in the drill. The result goes to `CustomDrillEditOptions`.
 */
export function useDrillOptions<Own extends object>(
  context: EditorContext,
  createRules: (drill: CustomDrill) => OwnOptionRules<Own>,
  goBack: () => void,
): OptionsStep<Own & CommonOptions> {
  const [options] = useState(() => new DrillOptions(context.customDrill, createRules, context));
  const redraw = useForceUpdate();
  const finish = () => {
    options.apply();
    context.saveAndFinish();
  };
  useStepNavigation(() => {
    options.apply();
    goBack();
    return true;
  }, finish);
  useOnStepLeft(() => options.remember());
  return {
    values: options.values,
    updateState(key, value) {
      options.change(key, value);
      redraw();
    },
    reset() {
      options.reset();
      redraw();
    },
    finish,
  };
}
