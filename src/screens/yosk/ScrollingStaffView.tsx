import { useCallback } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { nanoTime } from "../../core/utils/time";
import type { DrawCallback } from "../../frame/canvas/CanvasSurface";
import { CanvasView } from "../../frame/canvas/CanvasView";
import type { NotesDisplayStyle } from "../../music/notation/NotesDisplayStyle";
import type { NoteReadingDrillRenderer } from "../../music/noteStaff/NoteReadingDrillRenderer";

interface ScrollingStaffViewProps {
  renderer: NoteReadingDrillRenderer;
  displayStyle: NotesDisplayStyle;
  theme: ThemeMode;
}

/**
 * The staff of a reading drill, as large as the box around it. It gives the renderer its size, style and theme, and a
 * frame for each of the display's. React takes no part in those.
 */
export function ScrollingStaffView({ renderer, displayStyle, theme }: ScrollingStaffViewProps) {
  const draw = useCallback<DrawCallback>(
    (context, _frameCount, timestampMs, previousTimestampMs) => {
      renderer.setTheme(theme);
      renderer.setDimensionsAndStyle(context.canvas.width, context.canvas.height, devicePixelRatio, displayStyle);
      // A surface that was just cleared is drawn at once, outside the display's frames. The staff must not blink then.
      const frameNanos = timestampMs > 0 ? timestampMs * 1e6 : nanoTime();
      const elapsedMs = timestampMs > 0 && previousTimestampMs > 0 ? timestampMs - previousTimestampMs : 0;
      renderer.drawThings(context, frameNanos, elapsedMs * 1e6);
    },
    [renderer, displayStyle, theme],
  );
  return <CanvasView draw={draw} animated />;
}
