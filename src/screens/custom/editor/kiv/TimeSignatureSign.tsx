import { useCallback, useEffect, useState } from "react";
import { AppId } from "../../../../core/AppId";
import { AppUtils } from "../../../../core/AppUtils";
import type { ThemeMode } from "../../../../core/theme/ThemeMode";
import { CanvasView } from "../../../../frame/canvas/CanvasView";
import { usePixelRatio } from "../../../../frame/canvas/usePixelRatio";
import type { RhythmDisplayStyle } from "../../../../music/notation/RhythmDisplayStyle";
import type { TimeSignature } from "../../../../music/rhythm/TimeSignature";
import { SimpleTimeSignatureRenderer } from "../../../../music/staff/SimpleTimeSignatureRenderer";
import { getBeatLines } from "../../../../training/editor/kiv/timeSignatureChoice";
import "./TimeSignatureSign.css";

/** Draws signs of that height, in CSS pixels. Absent until it is ready. */
export function useTimeSignatureRenderer(style: RhythmDisplayStyle, theme: ThemeMode, height: number) {
  const [renderer, setRenderer] = useState<SimpleTimeSignatureRenderer>();
  const pixelRatio = usePixelRatio();
  useEffect(() => {
    let isWanted = true;
    void SimpleTimeSignatureRenderer.load(style, theme, height * pixelRatio).then(
      (next) => isWanted && setRenderer(next),
    );
    return () => {
      isWanted = false;
    };
  }, [style, theme, height, pixelRatio]);
  return renderer;
}

interface TimeSignatureSignProps {
  timeSignature: TimeSignature;
  /** That of the renderer. */
  height: number;
  renderer: SimpleTimeSignatureRenderer | undefined;
  theme: ThemeMode;
}

/** The two numbers as they are engraved, and beside them the beats where these are unequal. */
export function TimeSignatureSign({ timeSignature, height, renderer, theme }: TimeSignatureSignProps) {
  const draw = useCallback(
    (context: CanvasRenderingContext2D) => renderer?.renderElement(timeSignature, context),
    [renderer, timeSignature],
  );
  const width = Math.round(height * (timeSignature.isSingleDigit() ? 0.33 : 0.48));
  const beats = getBeatLines(timeSignature).join("\n");
  const beatsColor = AppUtils.getAppThemedColor(AppId.KIV, theme, "CustomDrillsFormTimeSignatureButtonTextColor");
  return (
    <span
      className="TimeSignatureSign"
      role="img"
      aria-label={timeSignature.toString()}
      style={{ "--beats": beatsColor, fontSize: Math.round(0.21 * height) }}
    >
      <CanvasView width={width} height={height} draw={draw} transparent />
      {beats && <span className="TimeSignatureSign__Beats">{beats}</span>}
    </span>
  );
}
