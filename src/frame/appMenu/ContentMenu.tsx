import type { ReactNode } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import "./ContentMenu.css";

interface ContentMenuProps {
  /** Tells it from the main menu for those who do not see it. */
  label: string;
  theme: ThemeMode;
  children: ReactNode;
}

/** The column at the left of a screen's content. */
export const ContentMenu = ({ label, theme, children }: ContentMenuProps) => (
  <nav className={`ContentMenu ContentMenu--${theme}`} aria-label={label}>
    {children}
  </nav>
);
