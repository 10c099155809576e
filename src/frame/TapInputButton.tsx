import ButtonBase from "@mui/material/ButtonBase";
import { memo, type KeyboardEvent, type SyntheticEvent } from "react";
import { AppId } from "../core/AppId";
import type { ThemeMode } from "../core/theme/ThemeMode";
import { toNanos } from "../core/utils/time";
import "./TapInputButton.css";
import { useTexts } from "./useTexts";

interface TapInputButtonProps {
  /** Gets the moment of the press in nanoseconds, on the clock of `nanoTime`. */
  onTap: (timeNanos: number) => void;
  disabled?: boolean;
  width: number;
  height: number;
  theme: ThemeMode;
  /** Out of sight, but in its place. */
  hidden?: boolean;
  /** "Tap" when absent. */
  text?: string;
  /** For those who cannot see it, where the text does not say what it is. */
  name?: string;
}

/** The large round button on which rhythms are tapped. */
export const TapInputButton = memo(function TapInputButton(props: TapInputButtonProps) {
  const { onTap, disabled, width, height, theme, hidden, text, name } = props;
  const { getString } = useTexts();
  const label = text ?? getString("drill_tap", "drill", AppId.KIV);

  const tap = (event: SyntheticEvent) => {
    event.stopPropagation();
    onTap(toNanos(event.nativeEvent.timeStamp));
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== " " && event.key !== "Enter") return;
    event.preventDefault();
    if (!event.repeat) tap(event);
  };
  return (
    // The block stays open to the pointer while the button is disabled: there, too, a right click opens no menu.
    <div
      className={`TapInputButton TapInputButton--${theme}`}
      style={{ width, height, visibility: hidden ? "hidden" : undefined }}
    >
      <ButtonBase
        className="TapInputButton__Button"
        aria-label={name ?? label}
        disabled={disabled}
        onPointerDown={tap}
        onKeyDown={onKeyDown}
        // Tapping leaves the focus where it is, so that the keys of the drill go on working.
        onMouseDown={(event) => event.preventDefault()}
      />
      {/* Over the button and not in it: while it counts, that is not what it is called. */}
      <span className="TapInputButton__Text" aria-hidden>
        {label}
      </span>
    </div>
  );
});
