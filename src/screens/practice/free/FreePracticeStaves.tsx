import Collapse from "@mui/material/Collapse";
import { useEffect, useId, useRef } from "react";
import { AppId } from "../../../core/AppId";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import type { LoopTiming } from "../../../drills/kiv/LoopPlayer";
import { StaffView, type StaffViewHandle } from "../../../frame/canvas/StaffView";
import { useTexts } from "../../../frame/useTexts";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { StaffRenderer } from "../../../music/staff/StaffRenderer";
import { describeStaff } from "../../../training/describe/describeRhythm";

interface FreePracticeStavesProps {
  /** They are drawn again whenever this is another list. */
  staves: readonly PositionedStaff[];
  /** Absent while nothing is played. */
  timing: LoopTiming | undefined;
  /** In CSS pixels. */
  staffSize: { readonly width: number; readonly height: number };
  renderer: StaffRenderer | undefined;
  theme: ThemeMode;
  /** Who comes back from the editor finds this staff in sight. */
  lastEditedIndex: number | undefined;
  onEdit: (index: number) => void;
}

/** The staves one under the other, with the cursor that runs through them. */
export function FreePracticeStaves(props: FreePracticeStavesProps) {
  const { getString } = useTexts(AppId.KIV);
  const { length } = props.staves;
  return (
    <>
      {/* One place more than there are staves: there a new one unfolds, and a removed one folds away. */}
      {Array.from({ length: length + 1 }, (_, index) => (
        <Collapse key={index} in={index < length} unmountOnExit>
          <EditableStaff {...props} index={index} />
        </Collapse>
      ))}
      <div className="FreePractice__Hint">{getString("free_practice_staff_helper", "free_practice")}</div>
    </>
  );
}

function EditableStaff(props: FreePracticeStavesProps & { index: number }) {
  const { staves, index, timing, staffSize, renderer, theme, lastEditedIndex, onEdit } = props;
  const { formatString } = useTexts(AppId.KIV);
  const view = useRef<StaffViewHandle>(null);
  const button = useRef<HTMLButtonElement>(null);

  useEffect(() => {
    if (index === lastEditedIndex) button.current!.scrollIntoView({ block: "center" });
  }, [index, lastEditedIndex]);

  useEffect(() => {
    const staff = staves[index];
    const context = view.current!.getCanvasContext();
    if (staff && context) renderer?.renderStaff(staff, context);
  }, [staves, index, renderer]);

  useEffect(() => {
    const cursor = view.current!.getStaffCursorViewController();
    const beats = staves[index]?.getBeatData();
    if (timing) cursor?.setBeatData(beats, timing.latencyNanos, timing.isCycling, timing.cycleNanos);
    else cursor?.setBeatData(undefined, 0);
  }, [staves, index, timing]);

  const staff = staves[index];
  const writtenId = useId();
  return (
    <button
      ref={button}
      type="button"
      className="FreePractice__Staff"
      aria-label={formatString("free_practice_edit_staff", "free_practice", { number: index + 1 })}
      aria-describedby={writtenId}
      disabled={index >= staves.length}
      onClick={() => onEdit(index)}
    >
      <StaffView ref={view} {...staffSize} theme={theme} />
      <span id={writtenId} className="OnlyHeard">
        {staff && describeStaff(staff)}
      </span>
    </button>
  );
}
