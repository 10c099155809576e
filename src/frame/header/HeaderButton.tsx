import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import type { MouseEvent, ReactNode } from "react";

interface HeaderButtonProps {
  tooltip: string;
  /** Without one the button only shows that something is going on. */
  onClick?: (event: MouseEvent<HTMLElement>) => void;
  children: ReactNode;
}

/** One sign in the row across the top of a screen, in the colour of the row. */
export function HeaderButton({ tooltip, onClick, children }: HeaderButtonProps) {
  return (
    <Tooltip title={tooltip}>
      <IconButton
        size="large"
        color="inherit"
        disableRipple={!onClick}
        onClick={onClick}
        // Clicking leaves the focus where it is. Else a menu that Escape closes gives it back, and Space opens it again.
        onMouseDown={(event) => event.preventDefault()}
      >
        {children}
      </IconButton>
    </Tooltip>
  );
}
