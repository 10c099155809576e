import { StyledEngineProvider, ThemeProvider } from "@mui/material/styles";
import { useLayoutEffect, useMemo, type ReactNode } from "react";
import { useStore } from "zustand";
import { TransientStore } from "../../core/stores/TransientStore";
import { buildTheme } from "./buildTheme";
import "../theme.css";
import { useWindowApp } from "../navigation/useWindowApp";

export function AppThemeProvider({ children }: { children: ReactNode }) {
  const app = useWindowApp();
  const mode = useStore(TransientStore, (state) => state.theme);
  const theme = useMemo(() => buildTheme(app, mode), [app, mode]);

  // Before the first paint, or a dark window would begin with a white flash.
  useLayoutEffect(() => {
    document.documentElement.dataset.theme = mode;
    document.documentElement.style.setProperty("--primary", theme.palette.primary.main);
  }, [mode, theme]);

  // First in the page come the toolkit's styles, so that those of our blocks hold where both speak.
  return (
    <StyledEngineProvider injectFirst>
      <ThemeProvider theme={theme}>{children}</ThemeProvider>
    </StyledEngineProvider>
  );
}
