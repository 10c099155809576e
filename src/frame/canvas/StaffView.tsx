import { type Ref, useImperativeHandle, useRef } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { renderStaffAgain } from "../../music/staff/StaffRenderer";
import type { CanvasViewHandle } from "./CanvasSurface";
import { CanvasView } from "./CanvasView";
import { StaffCursorView, type StaffCursorViewHandle } from "./StaffCursorView";
import "./StaffView.css";

export interface StaffViewHandle {
  /** The canvas for a `StaffRenderer`. Absent until the view is mounted. */
  getCanvasContext(): CanvasRenderingContext2D | undefined;
  getStaffCursorViewController(): StaffCursorViewHandle | null;
  /** How many pixels of the canvas make a CSS pixel of the page around it. */
  getPixelRatio(): number;
  /** The upper left corner in the window, as pointers count, and the CSS zoom there. Older browsers do not tell it. */
  getPosition(): { x: number; y: number; zoom?: number };
}

interface StaffViewProps {
  /** In CSS pixels. As large as the box around it when absent. */
  width?: number;
  height?: number;
  theme: ThemeMode;
  ref?: Ref<StaffViewHandle>;
}

/**
 * The place of a rhythm staff, with the cursor that follows its beats. Whoever shows it has the staff drawn. After a zoom
 * the view draws it again by itself, so that the places in the staff always count in the present pixels.
 */
export function StaffView({ width, height, theme, ref }: StaffViewProps) {
  const box = useRef<HTMLDivElement>(null);
  const staff = useRef<CanvasViewHandle>(null);
  const cursor = useRef<StaffCursorViewHandle>(null);

  useImperativeHandle(
    ref,
    () => ({
      getCanvasContext: () => staff.current?.getCanvasContext(),
      getStaffCursorViewController: () => cursor.current,
      getPixelRatio: () => staff.current?.getPixelRatio() ?? 1,
      getPosition: () => {
        const { x, y } = box.current?.getBoundingClientRect() ?? { x: 0, y: 0 };
        return { x, y, zoom: box.current?.currentCSSZoom };
      },
    }),
    [],
  );

  return (
    <div ref={box} className="StaffView" style={{ width: width ?? "100%", height: height ?? "100%" }}>
      <CanvasView ref={staff} width={width} height={height} draw={renderStaffAgain} transparent />
      <StaffCursorView ref={cursor} width={width} height={height} theme={theme} />
    </div>
  );
}
