import type { ReactNode } from "react";
import { AppButtonType } from "../../../../core/theme/AppButtonType";
import { ThemeMode } from "../../../../core/theme/ThemeMode";
import { AppButton } from "../../../../frame/AppButton";
import "./CodeCard.css";

interface CodeCardProps {
  title: string;
  text: string;
  /** Where the code stands. */
  children?: ReactNode;
  buttonLabel: string;
  disabled?: boolean;
  onClick: () => void;
}

/** The common frame of the screens that give and take a program's code. */
export function CodeCard({ title, text, children, buttonLabel, disabled, onClick }: CodeCardProps) {
  return (
    <div className="FullScreenDialog CodeCard">
      <h2 className="FullScreenDialog__Title">{title}</h2>
      <p className="FullScreenDialog__Text">{text}</p>
      {children}
      <AppButton
        buttonType={AppButtonType.Blue}
        // The picture behind it is the same in both themes.
        theme={ThemeMode.Light}
        width={260}
        height={44}
        disabled={disabled}
        onClick={onClick}
      >
        {buttonLabel}
      </AppButton>
    </div>
  );
}
