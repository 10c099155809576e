import { useCallback, useEffect, useRef } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { nanoTime } from "../../core/utils/time";
import type { NoteReadingRun } from "../../drills/yosk/NoteReadingRun";
import type { CanvasViewHandle, DrawCallback } from "../../frame/canvas/CanvasSurface";
import { CanvasView } from "../../frame/canvas/CanvasView";
import type { NotesDisplayStyle } from "../../music/notation/NotesDisplayStyle";

interface ScrollingStaffViewProps {
  run: NoteReadingRun;
  displayStyle: NotesDisplayStyle;
  theme: ThemeMode;
}

/**
 * The staff of a reading drill, as large as the box around it. It gives the staff its size, style and theme, and the run
 * a frame for each of the display's, unless the staff stands still. React takes no part in those.
 */
export function ScrollingStaffView({ run, displayStyle, theme }: ScrollingStaffViewProps) {
  const view = useRef<CanvasViewHandle>(null);
  // Whatever sets the staff in motion has changed the run, and with it this view is rendered again.
  useEffect(() => view.current?.invalidate());
  const draw = useCallback<DrawCallback>(
    (context, pixelRatio, timestampMs, previousTimestampMs) => {
      const { staff } = run;
      staff.setTheme(theme);
      staff.setDimensionsAndStyle(context.canvas.width, context.canvas.height, pixelRatio, displayStyle);
      // A surface that was just cleared is drawn at once, outside the display's frames. The staff must not blink then.
      const frameNanos = timestampMs > 0 ? timestampMs * 1e6 : nanoTime();
      const elapsedMs = timestampMs > 0 && previousTimestampMs > 0 ? timestampMs - previousTimestampMs : 0;
      run.advance(frameNanos, elapsedMs * 1e6);
      staff.drawThings(context);
      return !staff.isStill();
    },
    [run, displayStyle, theme],
  );
  return <CanvasView ref={view} draw={draw} animated />;
}
