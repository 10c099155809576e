import type { ReactNode } from "react";
import { OptionButton } from "./OptionButton";
import { useOptionClassName } from "./useOptionClassName";

interface ClickableOptionProps {
  title: ReactNode;
  description?: ReactNode;
  disabled?: boolean;
  onClick: () => void;
}

/** A row that does something. */
export function ClickableOption({ title, description, disabled = false, onClick }: ClickableOptionProps) {
  return (
    <OptionButton
      className={useOptionClassName("ClickableOption", { disabled })}
      title={title}
      description={description}
      disabled={disabled}
      onClick={onClick}
    />
  );
}
