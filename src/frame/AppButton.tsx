import Button from "@mui/material/Button";
import Tooltip from "@mui/material/Tooltip";
import { memo, type CSSProperties, type DOMAttributes, type MouseEvent, type ReactNode } from "react";
import { AppButtonType } from "../core/theme/AppButtonType";
import { Colors } from "../core/theme/Colors";
import { ThemeMode } from "../core/theme/ThemeMode";
import "./AppButton.css";

interface AppButtonProps extends Pick<DOMAttributes<HTMLElement>, "onPointerDown" | "onMouseDown" | "onKeyDown"> {
  buttonType: AppButtonType;
  theme: ThemeMode;
  disabled?: boolean;
  circleButton?: boolean;
  width?: number;
  height?: number;
  minWidth?: number;
  onClick?: (event: MouseEvent<HTMLElement>) => void;
  style?: CSSProperties;
  tooltip?: string;
  tooltipDelayMs?: number;
  /** The name of a button that shows only a sign. */
  "aria-label"?: string;
  /** The label. */
  children: ReactNode;
}

interface Fill {
  rest: string;
  underPointer: string;
}

const { SuiteRed, SuiteGreen, SuiteBlue, SuiteOrange, SuiteArcadeBlue } = Colors.Common;

const colouredFills = new Map<AppButtonType, Fill>([
  [AppButtonType.Red, { rest: SuiteRed, underPointer: "#92262b" }],
  [AppButtonType.Green, { rest: SuiteGreen, underPointer: "#4b9c71" }],
  [AppButtonType.Blue, { rest: SuiteBlue, underPointer: "#306b7f" }],
  [AppButtonType.Orange, { rest: SuiteOrange, underPointer: "#eb522f" }],
  [AppButtonType.Arcade, { rest: SuiteArcadeBlue, underPointer: "#1b3b5a" }],
]);

const standardFills: Record<ThemeMode, Fill> = {
  [ThemeMode.Light]: { rest: "#FFFFFF", underPointer: "#FAFAFA" },
  [ThemeMode.Dark]: { rest: "#383838", underPointer: "#313131" },
};

/** As a part of the page, the tooltip of a button below the edge would give the window a second scroll bar. */
const tooltipSlots = { popper: { popperOptions: { strategy: "fixed" } } } as const;

/** The suite's filled button, in one of its colours. */
export const AppButton = memo(function AppButton(props: AppButtonProps) {
  const { buttonType, theme, disabled, circleButton, width, height, minWidth, onClick, tooltip, children } = props;
  const isStandard = buttonType === AppButtonType.Standard;
  const fill = isStandard ? standardFills[theme] : colouredFills.get(buttonType);
  if (!fill) return null;
  const style = {
    "--fill": fill.rest,
    "--fill-under-pointer": fill.underPointer,
    "--label": isStandard && theme === ThemeMode.Light ? "#000000" : "#FFFFFF",
    width,
    height,
    // The toolkit's own least width would stretch a small button; a long label has to.
    minWidth: minWidth ?? (width === undefined || circleButton ? width : "fit-content"),
    ...props.style,
  };
  const button = (
    <Button
      className={circleButton ? "AppButton AppButton--circle" : "AppButton"}
      variant="contained"
      disabled={disabled}
      style={style}
      aria-label={props["aria-label"]}
      onClick={onClick}
      onPointerDown={props.onPointerDown}
      onMouseDown={props.onMouseDown}
      onKeyDown={props.onKeyDown}
    >
      {children}
    </Button>
  );
  if (!tooltip) return button;
  return (
    <Tooltip
      title={tooltip}
      // A screen reader would say a name twice that is also the description.
      describeChild={tooltip !== props["aria-label"]}
      enterDelay={props.tooltipDelayMs}
      enterNextDelay={props.tooltipDelayMs}
      slotProps={tooltipSlots}
    >
      {/* A disabled button is deaf to the pointer, and what it is for is asked most when it cannot be used. */}
      {disabled ? <span>{button}</span> : button}
    </Tooltip>
  );
});
