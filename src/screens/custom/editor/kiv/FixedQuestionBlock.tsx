import { AppId } from "../../../../core/AppId";
import { useTexts } from "../../../../frame/useTexts";
import type { PositionedStaff } from "../../../../music/staff/PositionedStaff";
import type { StaffRenderer } from "../../../../music/staff/StaffRenderer";
import { describeStaff } from "../../../../training/describe/describeRhythm";
import { CardStaff, DeleteCardButton } from "./rhythmCards";

interface FixedQuestionBlockProps {
  staff: PositionedStaff;
  /** From 1. */
  number: number;
  size: { readonly width: number; readonly height: number };
  renderer: StaffRenderer | undefined;
  wasJustEdited: boolean;
  onStaffClick: () => void;
  onDelete: () => void;
}

export function FixedQuestionBlock({ staff, number, onStaffClick, onDelete, ...ofStaff }: FixedQuestionBlockProps) {
  const { getString, formatString } = useTexts(AppId.KIV);
  const name = formatString("custom_drill_question_number", "custom_drills", { number });
  return (
    <div className="RhythmCard FixedQuestionBlock" role="group" aria-label={`${name}: ${describeStaff(staff)}`}>
      <CardStaff
        {...{ staff, ...ofStaff }}
        label={getString("custom_drill_edit_fixed_question", "custom_drills")}
        onClick={onStaffClick}
      />
      <div className="RhythmCard__BottomLine">
        <span className="FixedQuestionBlock__QuestionNumber">{name}</span>
        <DeleteCardButton label={getString("dialog_delete", "dialogs")} onDelete={onDelete} />
      </div>
    </div>
  );
}
