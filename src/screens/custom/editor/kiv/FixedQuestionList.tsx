import { useState } from "react";
import { DrillConfig, type FixedQuestion } from "../../../../drills/rhythm/DrillConfig";
import { useRhythmDisplayStyle } from "../../../../frame/canvas/useRhythmDisplayStyle";
import { useStaffRenderer } from "../../../../frame/canvas/useStaffRenderer";
import { DraggableCard } from "../../../../frame/lists/DraggableCard";
import { DraggableList } from "../../../../frame/lists/DraggableList";
import { useMeterDialogs } from "../../../../frame/rhythmInput/useMeterDialogs";
import { useForceUpdate } from "../../../../frame/useForceUpdate";
import { useTexts } from "../../../../frame/useTexts";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import { rememberChoices } from "../../../../training/editor/editorMemory";
import { FixedQuestionEdit } from "../../../../training/editor/kiv/FixedQuestionEdit";
import { FixedQuestions } from "../../../../training/editor/kiv/FixedQuestions";
import type { EditorContext } from "../EditorContext";
import { CustomDrillEditHint, CustomDrillEditNavigation, CustomDrillEditStepTitle } from "../stepFrame";
import { useOnStepLeft, useStepNavigation } from "../useStepNavigation";
import { FixedQuestionBlock } from "./FixedQuestionBlock";
import { FixedQuestionEditor } from "./FixedQuestionEditor";
import "./FixedQuestionList.css";
import { CustomTrainingAddCircleButton, getCardKey } from "./rhythmCards";
import { useGuard } from "./useGuard";

const cardStaffWidth = 360;

/** The questions in the order in which they are asked, or the editor while one of them is written. */
export function FixedQuestionList(context: EditorContext) {
  const { app, customDrill, theme } = context;
  const { getString } = useTexts(app);
  const unless = useGuard();
  const redraw = useForceUpdate();
  const [list] = useState(() => new FixedQuestions(customDrill));
  const [edit, setEdit] = useState<FixedQuestionEdit>();
  const [lastEdited, setLastEdited] = useState<FixedQuestion>();
  const askForMeter = useMeterDialogs(list.timeSignatures);
  const displayStyle = useRhythmDisplayStyle();
  const size = list.getStaffSize(
    cardStaffWidth,
    DrillConfig.getFixedQuestionsMaxNumberOfNotes(list.type, list.questions),
  );
  const renderer = useStaffRenderer(displayStyle, theme, list.isTwoVoice, size.width, size.height);

  const closeEditor = () => {
    setLastEdited(edit?.edited ?? list.questions.at(-1));
    setEdit(undefined);
  };
  const leave = (step: CustomDrillEditStep) => {
    list.apply(customDrill.getDrillConfig());
    context.setStep(step);
  };
  const next = () => {
    if (!edit) leave(CustomDrillEditStep.Options);
  };
  useStepNavigation(() => {
    if (edit) closeEditor();
    // A drill from elsewhere may have nothing but fixed questions, and so no page of elements.
    else
      leave(list.timeSignatures.length > 0 ? CustomDrillEditStep.RhythmElements : CustomDrillEditStep.TimeSignatures);
    return true;
  }, next);
  useOnStepLeft(() => rememberChoices(customDrill, (drill) => list.apply(drill.getDrillConfig())));
  const move = (_key: string, from: number, to: number) => {
    list.move(from, to);
    redraw();
  };

  if (edit) {
    const finish = () => unless(edit.finish(), closeEditor);
    return <FixedQuestionEditor {...{ context, list, edit, displayStyle }} onFinish={finish} />;
  }
  return (
    <div className="RhythmCards">
      <CustomDrillEditStepTitle
        context={context}
        step={4}
        titleKey="custom_drill_add_fixed_questions"
        staircaseMaxLengthPerLine={18}
        staircaseIdealNumberOfLines={2}
        horizontalLayout
      />
      <CustomDrillEditHint context={context} textKey="custom_drill_fixed_questions_desc" />
      <DraggableList id="fixedQuestions" onItemMoved={move}>
        {list.questions.map((question, index) => (
          <DraggableCard key={getCardKey(question)} id={getCardKey(question)} index={index}>
            <FixedQuestionBlock
              {...{ size, renderer }}
              staff={list.getStaff(question)}
              number={index + 1}
              wasJustEdited={question === lastEdited}
              onStaffClick={() => setEdit(FixedQuestionEdit.of(question, list, askForMeter))}
              onDelete={() => {
                list.remove(question);
                redraw();
              }}
            />
          </DraggableCard>
        ))}
      </DraggableList>
      <CustomTrainingAddCircleButton
        context={context}
        label={getString("custom_drill_add_fixed_question", "custom_drills")}
        onClick={() => unless(list.checkRoom(), () => FixedQuestionEdit.begin(list, askForMeter, setEdit))}
      />
      <CustomDrillEditNavigation context={context} onNextClick={next} />
    </div>
  );
}
