import { createTheme, type Theme } from "@mui/material/styles";
import type { AppId } from "../../core/AppId";
import { getAppThemedColor } from "../../core/theme/appColors";
import { ThemeMode } from "../../core/theme/ThemeMode";

declare module "@mui/material/styles" {
  interface Palette {
    snackbarAction: { main: string };
  }
  interface PaletteOptions {
    snackbarAction: { main: string; contrastText: string };
  }
}

declare module "@mui/material/Button" {
  interface ButtonPropsColorOverrides {
    snackbarAction: true;
  }
}

const withWhiteText = (main: string) => ({ main, contrastText: "#FFFFFF" });

/** Builds the look of the toolkit's widgets in an app. The blocks of our own read the variables of theme.css. */
export function buildTheme(app: AppId, mode: ThemeMode): Theme {
  const isDark = mode === ThemeMode.Dark;
  return createTheme({
    palette: {
      mode,
      primary: withWhiteText(getAppThemedColor(app, mode, "Main")),
      text: { primary: isDark ? "#EEEEEE" : "rgba(0, 0, 0, 0.87)" },
      snackbarAction: withWhiteText(getAppThemedColor(app, mode, "SnackBarAction")),
    },
    typography: { button: { textTransform: "none" } },
    components: {
      // A menu that opens under a snack could not be used for as long as the snack stays.
      MuiPopover: { styleOverrides: { root: ({ theme }) => ({ zIndex: theme.zIndex.snackbar + 1 }) } },
      MuiButton: { styleOverrides: { startIcon: { marginBottom: 1 } } },
      MuiPaper: { styleOverrides: { root: { backgroundColor: "var(--menu)", backgroundImage: "none" } } },
      MuiTooltip: {
        // A tooltip stays as long as its button has the focus, and may lie over something else to click.
        defaultProps: { disableInteractive: true },
        styleOverrides: { tooltip: { color: "#EEEEEE", backgroundColor: isDark ? "#444444" : "#323232" } },
      },
    },
  });
}
