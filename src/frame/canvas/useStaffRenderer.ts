import { useEffect, useState } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { RhythmDisplayStyle } from "../../music/notation/RhythmDisplayStyle";
import { StaffRenderer } from "../../music/staff/StaffRenderer";

/**
 * Draws staves of that size, in CSS pixels. Absent until it is ready. After a change of theme it is another one, with
 * which the staves have to be drawn again.
 */
export function useStaffRenderer(
  style: RhythmDisplayStyle,
  theme: ThemeMode,
  isTwoStaffSystem: boolean,
  width: number,
  height: number,
): StaffRenderer | undefined {
  const [renderer, setRenderer] = useState<StaffRenderer>();
  useEffect(() => {
    const next = new StaffRenderer(style, theme, isTwoStaffSystem);
    let isWanted = true;
    next.setDimensions(Math.trunc(width * devicePixelRatio), Math.trunc(height * devicePixelRatio), () => {
      if (isWanted) setRenderer(next);
    });
    return () => {
      isWanted = false;
    };
  }, [style, theme, isTwoStaffSystem, width, height]);
  return renderer?.isTwoStaffSystem === isTwoStaffSystem ? renderer : undefined;
}
