import { useTexts } from "../../../../frame/useTexts";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import { getNoteNaming } from "../../../../training/describe/describeCustomDrill";
import {
  createKeySignatureChoice,
  editorKeySignatures,
  toggleKeySignature,
} from "../../../../training/editor/yosk/keySignatureChoice";
import type { EditorContext } from "../EditorContext";
import { CustomDrillEditContent, CustomDrillEditNavigation, CustomDrillEditStepTitle } from "../stepFrame";
import { useChoice } from "../useChoice";
import { useStepNavigation } from "../useStepNavigation";
import { useStaffLook } from "./ChoiceStaff";
import { KeySignatureWidget } from "./KeySignatureWidget";

/** Only a drill with one clef comes here. */
export function KeySignatureChooser(context: EditorContext) {
  const { app, isExisting, theme } = context;
  const { getString } = useTexts(app);
  const look = useStaffLook(theme);
  const { choice: keys, setChoice, goOnTo, goBackTo } = useChoice(context, createKeySignatureChoice(isExisting));

  const next = () => goOnTo(CustomDrillEditStep.Options);
  useStepNavigation(() => goBackTo(CustomDrillEditStep.NoteChooser), next);

  return (
    <>
      <CustomDrillEditStepTitle
        context={context}
        step={3}
        titleKey="custom_drill_select_key_signatures"
        staircaseMaxLengthPerLine={20}
        staircaseIdealNumberOfLines={3}
        horizontalLayout
      />
      <CustomDrillEditContent>
        <div
          className="KeySignatureChooserGrid"
          role="group"
          aria-label={getString("custom_drill_key_signatures", "custom_drills")}
        >
          {editorKeySignatures.map((key) => (
            <KeySignatureWidget
              key={key}
              look={look}
              keySignature={key}
              noteNameLanguage={getNoteNaming(app)}
              selected={keys.includes(key)}
              onClick={() => setChoice(toggleKeySignature(keys, key))}
            />
          ))}
        </div>
      </CustomDrillEditContent>
      <CustomDrillEditNavigation context={context} onNextClick={next} />
    </>
  );
}
