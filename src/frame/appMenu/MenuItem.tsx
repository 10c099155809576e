import ButtonBase from "@mui/material/ButtonBase";
import { useAppNavigate } from "../navigation/useAppNavigate";
import { useIsPathActive } from "../navigation/useIsPathActive";
import "./MenuItem.css";

interface MenuItemProps {
  text: string;
  /** A path of the window. */
  to: string;
  tint: string;
  big?: boolean;
  /** Takes the place of going there. */
  onClick?: () => void;
  /** Active at `to` alone, not at what lies below it. */
  end?: boolean;
  neverActive?: boolean;
}

/** One entry of a content menu. */
export function MenuItem({ text, to, tint, big = false, onClick, end = false, neverActive = false }: MenuItemProps) {
  const navigate = useAppNavigate();
  const isActive = useIsPathActive(to, end) && !neverActive;
  const modifiers = `${big ? "MenuItem--big" : ""} ${isActive ? "MenuItem--active" : ""}`;
  return (
    <ButtonBase
      className={`MenuItem ${modifiers}`}
      style={{ "--tint": tint }}
      aria-current={isActive ? "page" : undefined}
      onClick={onClick ?? (() => navigate(to))}
    >
      {text}
    </ButtonBase>
  );
}
