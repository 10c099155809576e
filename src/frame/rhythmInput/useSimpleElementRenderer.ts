import { useEffect, useState } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { SimpleElementRenderer } from "../../music/input/SimpleElementRenderer";
import type { RhythmDisplayStyle } from "../../music/notation/RhythmDisplayStyle";

/** Draws symbols in squares of that size, in CSS pixels. Absent until it is ready. The style is that of the first draw. */
export function useSimpleElementRenderer(
  style: RhythmDisplayStyle,
  theme: ThemeMode,
  sizePx: number,
): SimpleElementRenderer | undefined {
  const [firstStyle] = useState(style);
  const [renderer, setRenderer] = useState<SimpleElementRenderer>();
  useEffect(() => {
    const next = new SimpleElementRenderer(firstStyle, theme);
    const size = sizePx * devicePixelRatio;
    let isWanted = true;
    next.setDimensions(size, size, () => {
      if (isWanted) setRenderer(next);
    });
    return () => {
      isWanted = false;
    };
  }, [firstStyle, theme, sizePx]);
  return renderer;
}
