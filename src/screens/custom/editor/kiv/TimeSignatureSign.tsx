/*
 * Paints a time signature on a canvas and, where getBeatLines yields any, sets its beats as text
 * beside it. All sizes derive from the height passed in, so the sign scales as a whole.
 */
import { useCallback } from "react";
import { AppId } from "../../../../core/AppId";
import { getAppThemedColor } from "../../../../core/theme/appColors";
import type { ThemeMode } from "../../../../core/theme/ThemeMode";
import { CanvasView } from "../../../../frame/canvas/CanvasView";
import type { RhythmDisplayStyle } from "../../../../music/notation/RhythmDisplayStyle";
import type { TimeSignature } from "../../../../music/rhythm/TimeSignature";
import { paintTimeSignature } from "../../../../music/staff/paintTimeSignature";
import { getBeatLines } from "../../../../training/editor/kiv/timeSignatureChoice";
import "./TimeSignatureSign.css";

interface TimeSignatureSignProps {
  timeSignature: TimeSignature;
  /** In CSS pixels. */
  height: number;
  displayStyle: RhythmDisplayStyle;
  theme: ThemeMode;
}

/** The two numbers as they are engraved, and beside them the beats where these are unequal. */
export function TimeSignatureSign({ timeSignature, height, displayStyle, theme }: TimeSignatureSignProps) {
  const color = getAppThemedColor(AppId.KIV, theme, "CustomDrillsFormTimeSignatureButtonSymbolColor");
  // Keeps its identity until the meter, the style or the colour changes, so a render with the same
  // props hands CanvasView the same function. Anything else the painting comes to use must join
  // the dependencies, or an old value would be painted.
  const draw = useCallback(
    (context: CanvasRenderingContext2D) => paintTimeSignature(context, timeSignature, displayStyle, color),
    [timeSignature, displayStyle, color],
  );
  // At a height of 70 this gives 23 pixels for a single-digit meter and 34 for others.
  const width = Math.round(height * (timeSignature.isSingleDigit() ? 0.33 : 0.48));
  // With no lines this is an empty string, and the span for the beats is then left out.
  const beats = getBeatLines(timeSignature).join("\n");
  const beatsColor = getAppThemedColor(AppId.KIV, theme, "CustomDrillsFormTimeSignatureButtonTextColor");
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
