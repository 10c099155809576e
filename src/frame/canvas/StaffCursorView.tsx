import { type Ref, useCallback, useImperativeHandle, useRef, useState } from "react";
import { AppId } from "../../core/AppId";
import { getAppThemedColor } from "../../core/theme/appColors";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { drawRoundedRect } from "../../core/utils/canvas";
import { nanoTime } from "../../core/utils/time";
import { Paint } from "../../music/notation/Paint";
import type { BeatData } from "../../music/staff/BeatData";
import { StaffCursor } from "../../music/staff/StaffCursor";
import type { CanvasViewHandle, DrawCallback } from "./CanvasSurface";
import { CanvasView } from "./CanvasView";

const cornerRadius = 6;
/** How long the cursor is on its way to the next beat, and how much of a beat it may spend on that. */
const animationNanos = 120_000_000;
const maxAnimationPercentage = 50;

export interface StaffCursorViewHandle {
  /**
   * Follows the beats of a staff from now on, or nothing. `estimatedAudioLatency` is how many nanoseconds after its
   * timecode a beat is heard. A staff that is played in a loop starts again after `cycleDuration`, by default at its end.
   */
  setBeatData(
    beatData: readonly BeatData[] | undefined,
    estimatedAudioLatency: number,
    cycling?: boolean,
    cycleDuration?: number,
  ): void;
  /** Marks a beat, counted from 1, for good. 0 follows the clock again. */
  setSelectedBeat(beat: number): void;
}

interface StaffCursorViewProps {
  theme: ThemeMode;
  width?: number;
  height?: number;
  ref?: Ref<StaffCursorViewHandle>;
}

/** The mark that follows the beats of a staff. It lies over the staff, so that the staff is not drawn again with it. */
export function StaffCursorView({ theme, width, height, ref }: StaffCursorViewProps) {
  const view = useRef<CanvasViewHandle>(null);
  const [cursor] = useState(() => new StaffCursor());
  const drawnPlace = useRef("");

  useImperativeHandle(
    ref,
    () => ({
      setBeatData(beatData = [], estimatedAudioLatency, cycling = false, cycleDuration) {
        cursor.setBeatData(beatData, estimatedAudioLatency, cycling, cycleDuration);
        view.current?.invalidate();
      },
      setSelectedBeat(beat) {
        cursor.selectedBeat = beat;
        view.current?.invalidate();
      },
    }),
    [cursor],
  );

  const draw = useCallback<DrawCallback>(
    (context, _pixelRatio, timestampMs) => {
      const nowNanos = timestampMs > 0 ? timestampMs * 1_000_000 : nanoTime();
      if (cursor.isMoving(nowNanos)) view.current?.invalidate();
      const box = cursor.getBox(nowNanos, animationNanos, maxAnimationPercentage);
      // Most of the time it stands still, and a canvas that is painted on every frame takes time from the mixer.
      const place = box ? [box.x, box.y, box.width, box.height].join() : "";
      if (timestampMs > 0 && place === drawnPlace.current) return;
      drawnPlace.current = place;
      context.clearRect(0, 0, context.canvas.width, context.canvas.height);
      if (box) {
        const paint = new Paint(getAppThemedColor(AppId.KIV, theme, "DrillBeatCursorColor"));
        paint.applyTo(context);
        drawRoundedRect(context, box.x, box.y, box.width, box.height, cornerRadius);
        paint.revert(context);
      }
    },
    [cursor, theme],
  );
  return <CanvasView ref={view} width={width} height={height} draw={draw} transparent />;
}
