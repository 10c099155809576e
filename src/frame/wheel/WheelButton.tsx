import ButtonBase from "@mui/material/ButtonBase";
import Tooltip from "@mui/material/Tooltip";
import { useState, type MouseEvent } from "react";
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

/** So long the pointer has to rest on a button. Whoever answers quickly sees no names. */
const restMs = 500;

const circleModifiers = { main: "", small: " WheelButton--smallWheel", center: " WheelButton--centerButton" };

/** One round button of a wheel. */
export function WheelButton({ button, animated, disabled, useOnPointerDown, onAnswer }: WheelButtonProps) {
  const { item, circle, x, y, fadeDelay, fadeDuration } = button;
  // Until the pointer comes back, the name stays away: the next question may have begun.
  const [isPressed, setIsPressed] = useState(false);
  const { id, label = "", fullName = "", content, textSize = "normal", textSizePx, sizeReduction = 1 } = item;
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
      <Tooltip
        title={isPressed ? "" : fullName}
        placement={getFreeSide(button)}
        enterDelay={restMs}
        enterNextDelay={restMs}
      >
        <ButtonBase
          className="WheelButton__Button"
          aria-label={item.accessibleName}
          disabled={disabled}
          disableRipple
          onPointerDown={useOnPointerDown ? onPointerDown : undefined}
          onClick={onClick}
          onMouseEnter={() => setIsPressed(false)}
          onMouseDown={(event) => {
            // Clicking leaves the focus where it is. Else the space bar, which goes on in a drill, would answer again.
            event.preventDefault();
            setIsPressed(true);
          }}
        >
          {/* Drawn anew for another answer, as pictures are painted only once. */}
          <span key={id} className={`WheelButton__Face${isSign ? " WheelButton__Face--sign" : ""}`}>
            {content ?? <RichText markup={buildStringForDisplay(label)} />}
          </span>
        </ButtonBase>
      </Tooltip>
    </div>
  );
}

/** Where a name covers neither another answer nor the question above: beside the big circle, and inside the small one. */
function getFreeSide({ circle, x, y }: PlacedWheelButton<WheelButtonId>) {
  if (circle !== "small") return `${x < 50 ? "left" : "right"}-${y < 50 ? "start" : "end"}` as const;
  if (Math.abs(x - 50) > Math.abs(y - 50)) return x < 50 ? "right" : "left";
  return y < 50 ? "bottom" : "top";
}
