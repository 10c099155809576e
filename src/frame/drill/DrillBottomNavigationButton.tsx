import ButtonBase from "@mui/material/ButtonBase";
import type { ReactNode } from "react";
import type { DrillButtonState } from "../../drills/run/DrillButtons";

interface DrillBottomNavigationButtonProps {
  state: DrillButtonState;
  icon: ReactNode;
  label: string;
  /** On which side of the icon the label stands. Without one the icon stands alone. */
  labelSide?: "left" | "right";
  onClick?: () => void;
}

export function DrillBottomNavigationButton(props: DrillBottomNavigationButtonProps) {
  const { state, icon, label, labelSide, onClick } = props;
  if (!state) return null;
  return (
    <ButtonBase
      className={`DrillBottomNavigationButton DrillBottomNavigationButton--label-${labelSide ?? "hidden"}`}
      aria-label={label}
      disabled={state === "disabled"}
      onClick={onClick}
      // Clicking leaves the focus where it is. Else a dialog that Escape closes gives it back, and Space presses again.
      onMouseDown={(event) => event.preventDefault()}
    >
      {icon}
      {labelSide && <span>{label}</span>}
    </ButtonBase>
  );
}
