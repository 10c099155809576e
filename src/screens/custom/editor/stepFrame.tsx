import type { ReactNode } from "react";
import { getImageUrl } from "../../../core/appPaths";
import type { TextKey } from "../../../core/texts/TextKey";
import { getAppButtonTypeFromColor } from "../../../core/theme/appColors";
import { staircaseSplit } from "../../../core/utils/titleLines";
import { AppButton } from "../../../frame/AppButton";
import { CheckIcon, NextIcon } from "../../../frame/drill/drillButtonIcons";
import { useTexts } from "../../../frame/useTexts";
import type { EditorContext } from "./EditorContext";

// Every step is a title, its content in one or more blocks, and the button that leads on.

interface CustomDrillEditStepTitleProps {
  context: EditorContext;
  /** From 1. A title without one has no badge, and heads a part of a step. */
  step?: number;
  titleKey: TextKey<"custom_drills">;
  staircaseMaxLengthPerLine: number;
  staircaseIdealNumberOfLines: number;
  /** The badge stands beside the title instead of above it. */
  horizontalLayout?: boolean;
}

export function CustomDrillEditStepTitle(props: CustomDrillEditStepTitleProps) {
  const { context, step, titleKey, staircaseMaxLengthPerLine, staircaseIdealNumberOfLines, horizontalLayout } = props;
  const { getString } = useTexts(context.app);
  const title = getString(titleKey, "custom_drills");
  const hatching = getImageUrl(`hatching_img-${context.theme}.png`);
  const Heading = step === undefined ? "h3" : "h2";
  return (
    <div className={`CustomDrillEditStepTitle ${horizontalLayout ? "CustomDrillEditStepTitle--horizontalLayout" : ""}`}>
      {step !== undefined && (
        <div className="CustomDrillEditStepTitle__Badge" style={{ backgroundImage: `url("${hatching}")` }}>
          {getString(`step${step}`, "custom_drills")}
        </div>
      )}
      <Heading className="CustomDrillEditStepTitle__Title" tabIndex={step === undefined ? undefined : -1}>
        {staircaseSplit(title, staircaseMaxLengthPerLine, staircaseIdealNumberOfLines)}
      </Heading>
    </div>
  );
}

export function CustomDrillEditContent({ children }: { children: ReactNode }) {
  return <div className="CustomDrillEditContent">{children}</div>;
}

/** Tells what nothing else on the step gives away. */
export function CustomDrillEditHint({
  context,
  textKey,
}: {
  context: EditorContext;
  textKey: TextKey<"custom_drills">;
}) {
  return <p className="CustomDrillEditHint">{useTexts(context.app).getString(textKey, "custom_drills")}</p>;
}

interface CustomDrillEditNavigationProps {
  context: EditorContext;
  onNextClick: () => void;
  /** On the last step. */
  validateIcon?: boolean;
}

export function CustomDrillEditNavigation({ context, onNextClick, validateIcon }: CustomDrillEditNavigationProps) {
  const { getString } = useTexts(context.app);
  const label = validateIcon
    ? getString("custom_drill_finish", "custom_drills")
    : getString("custom_drill_next_step", "custom_drills");
  return (
    <div className="CustomDrillEditNavigation">
      <AppButton
        buttonType={getAppButtonTypeFromColor(context.actionBarColor)}
        theme={context.theme}
        circleButton
        width={56}
        height={56}
        aria-label={label}
        onClick={onNextClick}
      >
        {validateIcon ? <CheckIcon /> : <NextIcon />}
      </AppButton>
    </div>
  );
}
