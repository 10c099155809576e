import type { AppButtonType } from "../../core/theme/AppButtonType";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { AppButton } from "../AppButton";
import "./AddCardButton.css";
import { PlusIcon } from "./listIcons";

interface AddCardButtonProps {
  /** Says what is added: the button shows only a sign. */
  label: string;
  displayed?: boolean;
  buttonType: AppButtonType;
  theme: ThemeMode;
  onClick: () => void;
}

/** The tooltip stays where it has opened, so it waits until a card that was added has unfolded. */
const tooltipDelayMs = 500;

/** The wide button at the end of a list of cards. */
export function AddCardButton({ label, displayed = true, ...button }: AddCardButtonProps) {
  return (
    <div className="AddCardButton" inert={!displayed}>
      <AppButton {...button} width={600} height={52} aria-label={label} tooltip={label} tooltipDelayMs={tooltipDelayMs}>
        <PlusIcon />
      </AppButton>
    </div>
  );
}
