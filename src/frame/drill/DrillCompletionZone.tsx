import type { Ref } from "react";
import { getImageUrl } from "../../core/appPaths";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { RichText } from "../RichText";
import "./DrillCompletionZone.css";

interface DrillCompletionZoneProps {
  /** How much has been played, from 0 to 1. */
  completionBar0Percentage: number;
  /** How much of the whole was right, from 0 to 1. This bar lies over the other. */
  completionBar1Percentage: number;
  completionBar1Color: string;
  animateBar1: boolean;
  /** In arcade drills the time left runs down in the upper bar, whose width is then set through this. */
  completionBar1Ref?: Ref<HTMLDivElement>;
  /** With markup; what has gone wrong is in a span of the class "warning". */
  text: string;
  theme: ThemeMode;
}

/** Shows how far a drill has come, in bars and in words. */
export function DrillCompletionZone(props: DrillCompletionZoneProps) {
  const { completionBar1Color, animateBar1, completionBar1Ref, text, theme } = props;
  const hatching = getImageUrl(`hatching_img-${theme}.png`);
  return (
    <div className={`DrillCompletionZone DrillCompletionZone--${theme}`}>
      <div className="DrillCompletionZone__Bars" style={{ backgroundImage: `url("${hatching}")` }}>
        <div className="DrillCompletionZone__Bar0" style={{ width: toPercent(props.completionBar0Percentage) }} />
        <div
          ref={completionBar1Ref}
          className={`DrillCompletionZone__Bar1 ${animateBar1 ? "DrillCompletionZone__Bar1--animated" : ""}`}
          style={{ width: toPercent(props.completionBar1Percentage), "--color": completionBar1Color }}
        />
      </div>
      <div className="DrillCompletionZone__Text">
        <RichText markup={text} />
      </div>
    </div>
  );
}

const toPercent = (part: number) => `${Math.round(part * 100)}%`;

/** Marks a figure in the zone's text. */
export const warning = (text: string, isOn = true) => (isOn ? `<span class="warning">${text}</span>` : text);
