import { useState } from "react";
import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { NeutralSlider } from "./NeutralSlider";
import "./TempoSlider.css";

interface TempoSliderProps {
  /** Its name for those who do not see it. */
  label: string;
  /** In beats a minute. */
  initialState: number;
  /** When the thumb is let go. */
  onChangeCommitted: (tempo: number) => void;
}

/** The tempos at which a rhythm drill can be played, with the chosen one at the right. */
export function TempoSlider({ label, initialState, onChangeCommitted }: TempoSliderProps) {
  const [tempo, setTempo] = useState(initialState);
  return (
    <div className="TempoSlider">
      <NeutralSlider
        aria-label={label}
        value={tempo}
        {...AppConfig[AppId.KIV].tempo}
        onChange={(_, value) => setTempo(value as number)}
        onChangeCommitted={(_, value) => onChangeCommitted(value as number)}
      />
      <div className="TempoSlider__Value">{tempo}</div>
    </div>
  );
}
