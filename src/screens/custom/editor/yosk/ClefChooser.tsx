import { useTexts } from "../../../../frame/useTexts";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import { clefChoice, writeClefsWithNotes } from "../../../../training/editor/yosk/clefChoice";
import type { EditorContext } from "../EditorContext";
import {
  CustomDrillEditContent,
  CustomDrillEditHint,
  CustomDrillEditNavigation,
  CustomDrillEditStepTitle,
} from "../stepFrame";
import { useChoice } from "../useChoice";
import { useStepNavigation } from "../useStepNavigation";
import { useStaffLook } from "./ChoiceStaff";
import { ClefWidget } from "./ClefWidget";

export function ClefChooser(context: EditorContext) {
  const { app, customDrill, isExisting, theme } = context;
  const { getString } = useTexts(app);
  const look = useStaffLook(theme);
  const { choice: clefs, setChoice, goOnTo } = useChoice(context, clefChoice);

  const next = () => goOnTo(CustomDrillEditStep.NoteChooser);
  const back = () => {
    if (!isExisting || !writeClefsWithNotes(clefs, customDrill)) return false;
    context.saveAndLeave();
    return true;
  };
  useStepNavigation(back, next);

  return (
    <>
      <CustomDrillEditStepTitle
        context={context}
        step={1}
        titleKey="custom_drill_select_clefs"
        staircaseMaxLengthPerLine={18}
        staircaseIdealNumberOfLines={3}
        horizontalLayout
      />
      <CustomDrillEditContent>
        <CustomDrillEditHint context={context} textKey="custom_drill_clefs_hint" />
        <ClefWidget
          look={look}
          label={getString("custom_drill_clefs", "custom_drills")}
          selectedClefs={clefs}
          onNewState={setChoice}
        />
      </CustomDrillEditContent>
      <CustomDrillEditNavigation context={context} onNextClick={next} />
    </>
  );
}
