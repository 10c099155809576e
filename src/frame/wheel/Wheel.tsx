import { ThemeMode } from "../../core/theme/ThemeMode";
import { AnimatedCircle } from "./AnimatedCircle";
import { layoutWheel, type WheelButtons } from "./layoutWheel";
import "./Wheel.css";
import { WheelButton } from "./WheelButton";
import type { WheelButtonId } from "./WheelButtonItem";
import { wheelTimes } from "./wheelAppearDuration";

interface WheelProps<Id extends WheelButtonId> extends WheelButtons<Id> {
  onClickHandler: (id: Id, isSmallWheel: boolean, isCenterButton: boolean) => void;
  /** Answer when the finger or the mouse goes down, not at the click. */
  useOnPointerDown?: boolean;
  animated?: boolean;
  disabled?: boolean;
  /** Colour of the labels. */
  tint?: string;
  theme: ThemeMode;
}

/** The suite's answer control: round buttons on one or two circles. It is as wide as its place, and square. */
export function Wheel<Id extends WheelButtonId>(props: WheelProps<Id>) {
  const { onClickHandler, useOnPointerDown = false, animated = true, disabled = false, tint, theme } = props;
  const { buttons, smallCircleSize } = layoutWheel(props);
  const circle = {
    animated,
    animationDuration: wheelTimes.circleDrawing,
    strokeColor: theme === ThemeMode.Dark ? "#424242" : "#EEEEEE",
  };
  return (
    <div className={`Wheel Wheel--${theme}`} role="group" style={{ color: tint }}>
      <div className="Wheel__Area">
        <AnimatedCircle {...circle} />
        {smallCircleSize && (
          <div className="Wheel__SmallCircle" style={{ "--size": smallCircleSize }}>
            <AnimatedCircle {...circle} animationDelay={wheelTimes.circleDrawing} />
          </div>
        )}
        {buttons.map((button, place) => (
          <WheelButton
            // By its place: a button whose label changes stays the same button and does not appear again.
            key={place}
            button={button}
            animated={animated}
            disabled={disabled}
            useOnPointerDown={useOnPointerDown}
            onAnswer={() => onClickHandler(button.item.id, button.circle === "small", button.circle === "center")}
          />
        ))}
      </div>
    </div>
  );
}
