import { type KeyboardEvent, type SyntheticEvent, useState } from "react";
import { AppId } from "../../core/AppId";
import { AppButtonType } from "../../core/theme/AppButtonType";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { toNanos } from "../../core/utils/time";
import { TapTempo } from "../../drills/kiv/TapTempo";
import { AppButton } from "../../frame/AppButton";
import { SliderOption } from "../../frame/options/SliderOption";
import { useTexts } from "../../frame/useTexts";
import "./TempoRow.css";

interface TempoRowProps {
  description?: string;
  /** In beats a minute. */
  tempo: number;
  min: number;
  max: number;
  theme: ThemeMode;
  /** When the thumb is let go at another tempo, or another one is tapped. */
  onChange: (tempo: number) => void;
}

/** A slider for the tempo, and under it a button on which it can be tapped. */
export function TempoRow({ description, tempo, min, max, theme, onChange }: TempoRowProps) {
  const { getString } = useTexts(AppId.KIV);
  const [tapTempo] = useState(() => new TapTempo(min, max));
  const [draggedTempo, setDraggedTempo] = useState<number>();

  const commit = (chosen = tempo) => {
    setDraggedTempo(undefined);
    if (chosen !== tempo) onChange(chosen);
  };
  const tap = (event: SyntheticEvent) => commit(tapTempo.tap(toNanos(event.nativeEvent.timeStamp)));
  const tapByKey = (event: KeyboardEvent) => {
    if (event.key !== " " && event.key !== "Enter") return;
    event.preventDefault();
    if (!event.repeat) tap(event);
  };
  return (
    <>
      <SliderOption
        title={getString("free_practice_options_tempo", "free_practice")}
        description={description}
        value={draggedTempo ?? tempo}
        min={min}
        max={max}
        displayLabel
        onChange={setDraggedTempo}
        onChangeCommitted={commit}
      />
      <div className="TempoRow__Tap">
        <AppButton
          buttonType={AppButtonType.Standard}
          theme={theme}
          height={44}
          tooltip={getString("free_practice_options_tap_desc", "free_practice")}
          onPointerDown={tap}
          // A click leaves the focus where it is, so that Space goes on starting and stopping.
          onMouseDown={(event) => event.preventDefault()}
          onKeyDown={tapByKey}
        >
          {getString("drill_tap", "drill")}
        </AppButton>
      </div>
    </>
  );
}
