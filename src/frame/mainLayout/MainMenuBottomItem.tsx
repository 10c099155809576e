import Button from "@mui/material/Button";
import type { ReactNode } from "react";
import { useAppNavigate } from "../navigation/useAppNavigate";
import { useIsPathActive } from "../navigation/useIsPathActive";
import "./MainMenuBottomItem.css";

interface MainMenuBottomItemProps {
  icon: ReactNode;
  text: string;
  /** A route, or an address outside when `external`. */
  to: string;
  external?: boolean;
}

export function MainMenuBottomItem({ icon, text, to, external = false }: MainMenuBottomItemProps) {
  const navigate = useAppNavigate();
  const isActive = useIsPathActive(to) && !external;
  const target = external ? { href: to, target: "_blank", rel: "noreferrer" } : { onClick: () => navigate(to) };
  return (
    <Button
      className={`MainMenuBottomItem ${isActive ? "MainMenuBottomItem--active" : ""}`}
      color="inherit"
      startIcon={icon}
      aria-current={isActive}
      {...target}
    >
      {text}
    </Button>
  );
}
