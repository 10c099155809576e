import { ThemeMode } from "../../../core/theme/ThemeMode";
import { TapInputButton } from "../../../frame/TapInputButton";
import { AnimatedCircle } from "../../../frame/wheel/AnimatedCircle";
import "./TapPad.css";

interface TapPadProps {
  size: number;
  /** While the screen opens, a circle is drawn in the place of the button, after this many milliseconds. */
  openingDelayMs: number;
  isOpening: boolean;
  isEnabled: boolean;
  text: string;
  /** For those who cannot see it. */
  name: string;
  /** The key that taps in its place, where several buttons have one each. */
  keyName?: string;
  theme: ThemeMode;
  onTap: (timeNanos: number) => void;
}

/** A tap button, and how it appears. */
export function TapPad(props: TapPadProps) {
  const { size, openingDelayMs, isOpening, isEnabled, text, name, keyName, theme, onTap } = props;
  return (
    // Screen readers keep Space and Enter to themselves everywhere else.
    <div className="TapPad" role="application" aria-label={name} tabIndex={-1}>
      {isOpening && (
        <div className="TapPad__Circle">
          <AnimatedCircle
            animationDelay={openingDelayMs}
            animationDuration={450}
            strokeColor={theme === ThemeMode.Dark ? "#424242" : "#EEEEEE"}
            strokeWidth={1}
          />
        </div>
      )}
      <TapInputButton
        {...{ onTap, text, name, theme }}
        width={size}
        height={size}
        disabled={!isEnabled}
        hidden={isOpening}
      />
      {keyName && !isOpening && <kbd className="TapPad__Key">{keyName}</kbd>}
    </div>
  );
}
