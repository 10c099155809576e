import type { ReactNode } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import "./ContentMenu.css";

interface ContentMenuProps {
  theme: ThemeMode;
  children: ReactNode;
}

/** The column at the left of a screen's content. */
export const ContentMenu = ({ theme, children }: ContentMenuProps) => (
  <nav className={`ContentMenu ContentMenu--${theme}`}>{children}</nav>
);
