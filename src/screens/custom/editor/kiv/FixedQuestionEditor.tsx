import { useEffect } from "react";
import { RhythmEditor } from "../../../../frame/rhythmInput/RhythmEditor";
import { useForceUpdate } from "../../../../frame/useForceUpdate";
import type { RhythmDisplayStyle } from "../../../../music/notation/RhythmDisplayStyle";
import type { FixedQuestionEdit } from "../../../../training/editor/kiv/FixedQuestionEdit";
import type { FixedQuestions } from "../../../../training/editor/kiv/FixedQuestions";
import type { EditorContext } from "../EditorContext";

const staffWidth = 486;

interface FixedQuestionEditorProps {
  context: EditorContext;
  list: FixedQuestions;
  edit: FixedQuestionEdit;
  displayStyle: RhythmDisplayStyle;
  onFinish: () => void;
}

/** The editor of a staff that gets flatter as it fills. */
export function FixedQuestionEditor({ context, list, edit, displayStyle, onFinish }: FixedQuestionEditorProps) {
  const redraw = useForceUpdate();
  useEffect(() => edit.watch(redraw), [edit, redraw]);
  const staffSize = list.getStaffSize(staffWidth, edit.staff.getMaxNumberOfNoteValuesPerStaff());
  const spareHeight = list.getStaffSize(staffWidth, 0).height - staffSize.height;
  return (
    <div className="FixedQuestionEditor" style={{ "--spare-height": `${spareHeight}px` }}>
      <RhythmEditor
        {...{ staffSize, displayStyle, onFinish }}
        staff={edit.staff}
        input={edit.input}
        tint={context.actionBarColor}
        theme={context.theme}
      />
    </div>
  );
}
