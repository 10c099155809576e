import { memo, useId, useState, type KeyboardEvent, type ReactNode } from "react";
import { clamp, roundToMaximumPlaces } from "../../core/utils/numbers";
import { NeutralSlider } from "./NeutralSlider";
import "./Option.css";
import { useOptionClassName } from "./useOptionClassName";

interface SliderOptionProps {
  title: ReactNode;
  description?: ReactNode;
  value?: number;
  /** Where the thumb starts, when the caller leaves the value to the row. */
  defaultValue?: number;
  min: number;
  max: number;
  step?: number;
  /** How far an arrow key moves the thumb, where `step` is too fine for that. */
  keyStep?: number;
  disabled?: boolean;
  /** Show the value right of the slider. */
  displayLabel?: boolean;
  noContentPadding?: boolean;
  /** While the thumb moves. */
  onChange?: (value: number) => void;
  /** When the thumb is let go. */
  onChangeCommitted?: (value: number) => void;
  /** Texts shown in place of some values. */
  overrideValueLabels?: Readonly<Record<number, string>>;
  /** Shown in place of the present value, whose text is still what is read out. */
  valueSign?: ReactNode;
}

const arrowDirections: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1 };

/** A row with a slider. */
export const SliderOption = memo(function SliderOption(props: SliderOptionProps) {
  const { title, description, min, max, step, keyStep, onChange, onChangeCommitted } = props;
  const hasChoice = min < max;
  const disabled = props.disabled || !hasChoice;
  const titleId = useId();
  const [ownValue, setOwnValue] = useState(props.defaultValue);
  const value = props.value ?? ownValue;
  const labelFor = (number: number) => props.overrideValueLabels?.[number] ?? String(number);
  const className = useOptionClassName("SliderOption", {
    disabled,
    smallerDescription: true,
    noContentPadding: props.noContentPadding,
  });
  const move = (position: number) => {
    setOwnValue(position);
    onChange?.(position);
  };
  const moveByKey = (event: KeyboardEvent) => {
    const direction = arrowDirections[event.key];
    if (!keyStep || !direction || event.altKey || event.metaKey) return;
    event.preventDefault();
    event.stopPropagation();
    const position = clamp(roundToMaximumPlaces((value ?? min) + direction * keyStep, 6), min, max);
    move(position);
    onChangeCommitted?.(position);
  };
  return (
    <div className={className}>
      <div className="Option__Line">
        <div className="Option__Title" id={titleId}>
          {title}
        </div>
        <NeutralSlider
          aria-labelledby={titleId}
          getAriaValueText={labelFor}
          value={value ?? min}
          min={min}
          // The toolkit finds no place for the thumb where there is but one value.
          max={hasChoice ? max : min + 1}
          step={step}
          // For Page Up and Down. The toolkit's own is 10 whatever the step, and would end between two of them.
          shiftStep={keyStep ? 2 * keyStep : 10 * (step ?? 1)}
          disabled={disabled}
          onKeyDownCapture={moveByKey}
          onChange={(_, position) => move(position as number)}
          onChangeCommitted={(_, position) => onChangeCommitted?.(position as number)}
        />
        {props.displayLabel && (
          <div className="SliderOption__Value">{props.valueSign || (value !== undefined && labelFor(value))}</div>
        )}
      </div>
      {description && <div className="Option__Description">{description}</div>}
    </div>
  );
});
