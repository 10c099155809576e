/*
 * Lets the user pick the drill type as the first step. The selection is kept in local state and
 * reaches the drill only when moving on, while the remembered type is updated at once.
 */
import { useId, useState } from "react";
import { CustomDrill } from "../../../../drills/custom/CustomDrill";
import { ZAVDrillType, zavDrillTypes } from "../../../../drills/ZAVDrillType";
import { EntrySelect } from "../../../../frame/options/EntrySelect";
import { useTexts } from "../../../../frame/useTexts";
import { getLastCustomDrillType, setLastCustomDrillType } from "../../../../training/editor/editorMemory";
import { getChooserStep } from "../../../../training/editor/zav/zavStepOrder";
import type { EditorContext } from "../EditorContext";
import { CustomDrillEditContent, CustomDrillEditNavigation, CustomDrillEditStepTitle } from "../stepFrame";
import { useStepNavigation } from "../useStepNavigation";
import "./zavSteps.css";

export function ZavTypeSelect(context: EditorContext) {
  const { app, customDrill, previousStep } = context;
  const { getString } = useTexts(app);
  const titleId = useId();
  // With a previous step the drill already has a meaningful type, so that one is shown. Otherwise
  // the last remembered type is the starting point. The function form reads it on the first render
  // only.
  const [type, setType] = useState(() =>
    previousStep ? customDrill.type : getLastCustomDrillType(app, ZAVDrillType.IntervalRecognition),
  );
  const choose = (chosen: ZAVDrillType) => {
    setType(chosen);
    setLastCustomDrillType(app, chosen);
  };
  const next = () => {
    // A new drill replaces the old one only if the type differs, so coming back and moving on
    // unchanged keeps the earlier choices.
    if (customDrill.type !== type) context.setCustomDrill(new CustomDrill(app, type));
    // Needed although choose stores it too, since the user may move on without touching the select
    // box.
    setLastCustomDrillType(app, type);
    context.setStep(getChooserStep(type));
  };
  // No step comes before this one, so the back handler does nothing but return false.
  useStepNavigation(() => false, next);

  const entries = zavDrillTypes.map((value) => ({ value, label: getString(`drill_type_${value}`, "drill_types") }));
  return (
    <>
      <div id={titleId}>
        <CustomDrillEditStepTitle
          context={context}
          step={1}
          titleKey="custom_drill_select_type"
          staircaseMaxLengthPerLine={18}
          staircaseIdealNumberOfLines={4}
        />
      </div>
      <CustomDrillEditContent>
        <div className="ZavTypeSelect">
          <EntrySelect
            entries={entries}
            value={type as ZAVDrillType}
            disabled={false}
            labelId={titleId}
            onChange={choose}
          />
        </div>
      </CustomDrillEditContent>
      <CustomDrillEditNavigation context={context} onNextClick={next} />
    </>
  );
}
