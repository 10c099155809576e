import { useEffect, useRef, useState } from "react";
import type { RhythmDrillRun } from "../../../drills/kiv/RhythmDrillRun";
import type { Attempt } from "../../../drills/kiv/tapping/Attempt";
import { placeFeedback } from "../../../drills/kiv/tapping/placeFeedback";
import { getStaffFeedbackMultiplier, getStaffRatioForConfig } from "../../../drills/rhythm/staffRatio";
import { StaffView, type StaffViewHandle } from "../../../frame/canvas/StaffView";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { StaffRenderer } from "../../../music/staff/StaffRenderer";
import type { PlayedRhythmDrill } from "../useRhythmDrill";
import "./TappedStaff.css";

interface TappedStaffProps {
  drill: PlayedRhythmDrill<RhythmDrillRun>;
  staff: PositionedStaff;
  /** Their taps are marked under the notes. */
  attempts?: readonly Attempt[];
  markShape: "square" | "round";
  /** Absent until the beats of the staff know their times: the cursor follows them then. */
  playing?: { readonly latencyNanos: number };
  /** Holds the cursor on the first beat. */
  isCursorWaiting?: boolean;
}

/** In CSS pixels, on a staff of the usual height. Between two voices there is less room. */
const oneVoiceMarks = { side: 8, belowLine: 24 };
const twoVoiceMarks = { side: 7, belowLine: 16 };

/** Calls `onDrawn` again whenever a zoom has the staff drawn in other pixels. */
function draw(staff: PositionedStaff, renderer: StaffRenderer, view: StaffViewHandle, onDrawn: () => void): void {
  staff.onRenderedAgain = onDrawn;
  const context = view.getCanvasContext();
  if (context && renderer.renderStaff(staff, context)) onDrawn();
}

/** A staff with the cursor that follows its beats, and a mark for every tap. */
export function TappedStaff({ drill, staff, attempts = [], markShape, playing, isCursorWaiting }: TappedStaffProps) {
  const { run, theme, staffSize, staffRenderer } = drill;
  const view = useRef<StaffViewHandle>(null);
  // The notes have their places only once they are drawn, and other ones after a zoom.
  const [drawn, setDrawn] = useState<{ staff: PositionedStaff; pixelRatio: number }>();

  useEffect(() => {
    const place = view.current!;
    if (staffRenderer) draw(staff, staffRenderer, place, () => setDrawn({ staff, pixelRatio: place.getPixelRatio() }));
  }, [staff, staffRenderer]);

  useEffect(() => {
    const cursor = view.current!.getStaffCursorViewController();
    cursor?.setBeatData(playing || isCursorWaiting ? staff.getBeatData() : undefined, playing?.latencyNanos ?? 0);
    cursor?.setSelectedBeat(isCursorWaiting ? 1 : 0);
  }, [staff, playing, isCursorWaiting]);

  const { drillType, config, isTwoVoice } = run.state;
  const multiplier = getStaffFeedbackMultiplier(drillType, getStaffRatioForConfig(drillType, config));
  const { side, belowLine } = isTwoVoice ? twoVoiceMarks : oneVoiceMarks;
  const scale = (pixels: number) => Math.round(pixels * multiplier);
  return (
    <div className={`TappedStaff TappedStaff--${markShape}`}>
      <StaffView ref={view} {...staffSize} theme={theme} />
      {drawn?.staff === staff &&
        attempts.map((attempt) =>
          attempt.feedbacks.map((feedback, index) => {
            const { x, y } = placeFeedback(feedback, attempt, staff);
            return (
              <div
                key={index}
                className={`TappedStaff__Mark TappedStaff__Mark--${feedback.correct ? "correct" : "wrong"}`}
                style={{
                  width: scale(side),
                  left: scale(-side / 2) + x / drawn.pixelRatio,
                  top: scale(belowLine) + y / drawn.pixelRatio,
                }}
              />
            );
          }),
        )}
    </div>
  );
}
