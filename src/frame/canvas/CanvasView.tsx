import { memo, type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from "react";
import { CanvasSurface, type CanvasViewHandle, type DrawCallback } from "./CanvasSurface";

interface CanvasViewProps {
  /** In CSS pixels. As large as the box around it when absent. */
  width?: number;
  height?: number;
  /** Has to stay the same function: another one clears the surface. */
  draw?: DrawCallback;
  /** Draws on every frame of the display. */
  animated?: boolean;
  transparent?: boolean;
  ref?: Ref<CanvasViewHandle>;
}

/** A surface to draw on, with a dot for each of the screen's. When their number changes, it is drawn again. */
export const CanvasView = memo(function CanvasView(props: CanvasViewProps) {
  const { width, height, draw, animated = false, transparent = false, ref } = props;
  const canvas = useRef<HTMLCanvasElement>(null);
  const [surface] = useState(() => new CanvasSurface());

  useImperativeHandle(ref, () => surface, [surface]);
  useLayoutEffect(() => {
    surface.open(canvas.current!, { width, height, transparent, animated, draw });
    return () => surface.close();
  }, [surface, width, height, draw, animated, transparent]);

  return (
    // Whole dots may reach a trace beyond the box. Unclipped, that would make the page around it scroll.
    <span style={{ display: "block", overflow: "clip", width: width ?? "100%", height: height ?? "100%" }}>
      <canvas ref={canvas} style={{ display: "block" }} />
    </span>
  );
});
