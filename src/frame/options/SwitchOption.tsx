import { memo, type CSSProperties, type ReactNode } from "react";
import { OptionButton } from "./OptionButton";
import { ThemedSwitch } from "./ThemedSwitch";
import { useOptionClassName } from "./useOptionClassName";

interface SwitchOptionProps {
  title: ReactNode;
  description?: ReactNode;
  value: boolean;
  disabled?: boolean;
  smallerDescription?: boolean;
  smallerPadding?: boolean;
  /** Of the click area. */
  borderRadius?: CSSProperties["borderRadius"];
  onChange: (value: boolean) => void;
}

/** A row that is switched on and off, wherever it is clicked. */
export const SwitchOption = memo(function SwitchOption(props: SwitchOptionProps) {
  const {
    title,
    description,
    value,
    disabled = false,
    smallerDescription,
    smallerPadding,
    borderRadius,
    onChange,
  } = props;
  const noDescription = !description;
  return (
    <OptionButton
      className={useOptionClassName("SwitchOption", { disabled, noDescription, smallerDescription, smallerPadding })}
      title={title}
      description={description}
      role="switch"
      aria-checked={value}
      disabled={disabled}
      style={{ borderRadius }}
      // A click leaves the focus where it is, or the Space that is meant to play would switch the row back.
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => onChange(!value)}
    >
      {/* The row is the control; its switch only shows the value. */}
      <span className="Option__Switch" inert>
        <ThemedSwitch checked={value} disabled={disabled} />
      </span>
    </OptionButton>
  );
});
