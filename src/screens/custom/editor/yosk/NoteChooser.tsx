import type { TextKey } from "../../../../core/texts/TextKey";
import { capitalize } from "../../../../core/utils/texts";
import { getClefName } from "../../../../drills/yosk/readingSubjects";
import { useTexts } from "../../../../frame/useTexts";
import type { Clef } from "../../../../music/pitch/Clef";
import { ClefPositions } from "../../../../music/pitch/ClefPositions";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import { getNoteNaming } from "../../../../training/describe/describeCustomDrill";
import {
  chooseInRow,
  editorPositionRows,
  hasAllNotes,
  noteChoice,
  toggleAllNotes,
} from "../../../../training/editor/yosk/noteChoice";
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
import { ClefButton } from "./ClefWidget";
import { NoteWidget } from "./NoteWidget";

const registers = [
  { positions: editorPositionRows.low, labelKey: "custom_drill_low_notes" },
  { positions: editorPositionRows.middle, labelKey: "custom_drill_middle_notes" },
  { positions: editorPositionRows.high, labelKey: "custom_drill_high_notes" },
] as const;

export function NoteChooser(context: EditorContext) {
  const { app, theme } = context;
  const { formatString } = useTexts(app);
  const look = useStaffLook(theme);
  const { choice: notes, setChoice, goOnTo, goBackTo } = useChoice(context, noteChoice);
  const hasSeveralClefs = notes.size > 1;

  const next = () => goOnTo(hasSeveralClefs ? CustomDrillEditStep.Options : CustomDrillEditStep.KeySignatureChooser);
  useStepNavigation(() => goBackTo(CustomDrillEditStep.ClefChooser), next);

  const label = (key: TextKey<"custom_drills">, clef: Clef) =>
    capitalize(formatString(key, "custom_drills", { clef: getClefName(clef) }));
  const naming = getNoteNaming(app);
  return (
    <>
      <CustomDrillEditStepTitle
        context={context}
        step={2}
        titleKey="custom_drill_select_notes"
        staircaseMaxLengthPerLine={18}
        staircaseIdealNumberOfLines={3}
        horizontalLayout
      />
      <CustomDrillEditContent>
        <CustomDrillEditHint
          context={context}
          textKey={hasSeveralClefs ? "custom_drill_clef_notes_hint" : "custom_drill_notes_hint"}
        />
        {[...notes].map(([clef, selected]) => (
          <div key={clef} className="NoteChooser__Clef">
            {hasSeveralClefs && (
              <ClefButton
                look={look}
                clef={clef}
                label={label(hasAllNotes(notes, clef) ? "custom_drill_no_notes" : "custom_drill_all_notes", clef)}
                onClick={() => setChoice(toggleAllNotes(notes, clef))}
              />
            )}
            {registers.map(({ positions, labelKey }) => (
              <NoteWidget
                key={labelKey}
                look={look}
                label={label(labelKey, clef)}
                positions={positions}
                selectedPositions={selected}
                namePosition={(position) => ClefPositions.getNoteAt(clef, position).getNameForLanguage(naming, true)}
                onNewState={(chosen) => setChoice(chooseInRow(notes, clef, positions, chosen))}
              />
            ))}
          </div>
        ))}
      </CustomDrillEditContent>
      <CustomDrillEditNavigation context={context} onNextClick={next} />
    </>
  );
}
