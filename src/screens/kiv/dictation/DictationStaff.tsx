import { useEffect, useRef } from "react";
import type { DictationRun } from "../../../drills/kiv/dictation/DictationRun";
import { StaffView, type StaffViewHandle } from "../../../frame/canvas/StaffView";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { PlayedRhythmDrill } from "../useRhythmDrill";

interface DictationStaffProps {
  drill: PlayedRhythmDrill<DictationRun>;
  staff: PositionedStaff;
}

/** The user's staff with the cursor at which they write, or the one that was played. */
export function DictationStaff({ drill, staff }: DictationStaffProps) {
  const { run, theme, staffSize, staffRenderer } = drill;
  const view = useRef<StaffViewHandle>(null);
  const inputCursor = useRef<HTMLDivElement>(null);
  const isWrittenOn = staff === run.question?.userStaff && run.isInAQuestion();
  const followed = run.followed?.staff === staff ? run.followed : undefined;

  useEffect(() => {
    const context = view.current!.getCanvasContext();
    if (!staffRenderer || !context) return;
    staffRenderer.renderStaff(staff, context);
    if (!isWrittenOn) return;
    run.input.setVariables(staff, staffRenderer, view.current!, inputCursor.current!);
    run.input.updateInputCursorView();
  }, [run, staff, staffRenderer, isWrittenOn]);

  useEffect(() => {
    const cursor = view.current!.getStaffCursorViewController();
    cursor?.setBeatData(followed?.staff.getBeatData(), followed?.latencyNanos ?? 0);
  }, [followed]);

  return (
    <div className="RhythmDictations__Staff">
      <StaffView ref={view} {...staffSize} theme={theme} />
      {isWrittenOn && <div ref={inputCursor} className="RhythmDictations__Cursor" />}
    </div>
  );
}
