import { useEffect, useRef, useState } from "react";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { TransientStore } from "../../../core/stores/TransientStore";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import type { CustomDrillEditStep } from "../../../training/editor/CustomDrillEditStep";
import type { EditorTarget } from "../../../training/editor/EditorTarget";
import "./CustomDrillEdit.css";
import type { AppSteps } from "./EditorContext";
import { EditorLayout } from "./EditorLayout";
import { getEditorColors } from "./getEditorColors";
import { kivSteps } from "./kiv/kivSteps";
import { useSaveCustomDrill } from "./useSaveCustomDrill";
import { yoskSteps } from "./yosk/yoskSteps";
import { zavSteps } from "./zav/zavSteps";

const stepsByApp: Readonly<Record<AppId, AppSteps>> = {
  [AppId.ZAV]: zavSteps,
  [AppId.KIV]: kivSteps,
  [AppId.YOSK]: yoskSteps,
};

interface CustomDrillEditProps {
  /** Read once: another target needs another editor. */
  target: EditorTarget;
  /** In place of the step that the app would open with. */
  firstStep?: CustomDrillEditStep;
  /** Called after the last step, once the drill is saved. Without it the editor is left for the screen before. */
  onFinished?: (drill: CustomDrill) => void;
}

/** Shows one step at a time, and holds what passes between them. Nothing is stored until a step asks for it. */
export function CustomDrillEdit({ target, firstStep, onFinished }: CustomDrillEditProps) {
  const { app, original, customProgram } = target;
  const steps = stepsByApp[app];
  const theme = useStore(TransientStore, (state) => state.theme);
  const navigate = useAppNavigate();
  const [customDrill, setCustomDrill] = useState(() => new CustomDrill(app, original?.getString()));
  const [[step, previousStep], setSteps] = useState<[CustomDrillEditStep, CustomDrillEditStep?]>(() => [
    firstStep ?? steps.getFirstStep(original),
  ]);
  const saveCustomDrillIfNeeded = useSaveCustomDrill(target);
  const isBegun = previousStep !== undefined;
  useEffect(() => {
    TransientStore.dispatch({ type: "SetCustomDrillIsBegun", payload: { value: isBegun } });
  }, [isBegun]);

  const frame = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const content = frame.current?.closest("main");
    if (!content) return;
    content.scrollTop = 0;
    // The button that had the focus has gone with its step. Tab is to lead into the new one, whose title is read out.
    const title = content.querySelector<HTMLElement>("h2[tabindex]");
    (title ?? content).focus({ preventScroll: true });
  }, [step]);

  const leave = () => navigate(-1);
  const colors = getEditorColors(app, theme, customProgram);
  const Step = steps.screens[step];
  return (
    <EditorLayout app={app} customProgram={customProgram}>
      <div
        ref={frame}
        className={steps.fullWidthSteps?.includes(step) ? "CustomDrillEdit--fullWidth" : "CustomDrillEdit"}
        style={{ "--accent": colors.actionBarColor, "--tint": colors.secondaryColor }}
      >
        {Step && (
          <Step
            key={step}
            {...{ app, customProgram, customDrill, setCustomDrill, previousStep, theme, ...colors }}
            isExisting={original !== undefined}
            stored={target.isStored ? original : undefined}
            setStep={(next) => setSteps((shown) => (next === shown[0] ? shown : [next, shown[0]]))}
            saveAndLeave={() => saveCustomDrillIfNeeded(customDrill, leave)}
            saveAndFinish={() => saveCustomDrillIfNeeded(customDrill, onFinished ?? leave)}
          />
        )}
      </div>
    </EditorLayout>
  );
}
