import ButtonBase from "@mui/material/ButtonBase";
import type { MouseEvent } from "react";
import { buildStringForDisplay } from "../../core/texts/displayMarkup";
import { RichText } from "../RichText";
import type { PlacedWheelButton } from "./layoutWheel";
import type { WheelButtonId } from "./WheelButtonItem";

interface WheelButtonProps {
  button: PlacedWheelButton<WheelButtonId>;
  animated: boolean;
  disabled: boolean;
  useOnPointerDown: boolean;
  onAnswer: () => void;
}

const circleModifiers = { main: "", small: " WheelButton--smallWheel", center: " WheelButton--centerButton" };

/** One round button of a wheel. */
export function WheelButton({ button, animated, disabled, useOnPointerDown, onAnswer }: WheelButtonProps) {
  const { item, circle, x, y, fadeDelay, fadeDuration } = button;
  const { id, label = "", content, textSize = "normal", textSizePx, sizeReduction = 1 } = item;
  const isCustom = textSize === "custom";
  const isSign = /^\[\[[^\]]+\]\]$/.test(label);

  // What lies behind the wheel takes clicks too: a drill goes on when its empty space is clicked.
  const onPointerDown = (event: MouseEvent) => {
    event.stopPropagation();
    if (event.button === 0) onAnswer();
  };
  const onClick = (event: MouseEvent) => {
    event.stopPropagation();
    // A click without a count comes from the keyboard, where no pointer went down before.
    if (!useOnPointerDown || event.detail === 0) onAnswer();
  };

  const style = {
    ...item.style,
    "--x": `${x}%`,
    "--y": `${y}%`,
    "--scale": sizeReduction,
    fontSize: isCustom ? textSizePx : undefined,
    animation: animated ? `WheelButton ${fadeDuration}ms ${fadeDelay}ms linear backwards` : undefined,
  };
  return (
    <div
      className={`WheelButton WheelButton--${isCustom ? "normal" : textSize}${circleModifiers[circle]}`}
      style={style}
    >
      <ButtonBase
        className="WheelButton__Button"
        aria-label={item.accessibleName}
        disabled={disabled}
        disableRipple
        onPointerDown={useOnPointerDown ? onPointerDown : undefined}
        onClick={onClick}
        // Clicking leaves the focus where it is. Else the space bar, which goes on in a drill, would answer again.
        onMouseDown={(event) => event.preventDefault()}
      >
        {/* Drawn anew for another answer, as pictures are painted only once. */}
        <span key={id} className={`WheelButton__Face${isSign ? " WheelButton__Face--sign" : ""}`}>
          {content ?? <RichText markup={buildStringForDisplay(label)} />}
        </span>
      </ButtonBase>
    </div>
  );
}
