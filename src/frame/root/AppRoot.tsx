import useMediaQuery from "@mui/material/useMediaQuery";
import { SnackbarProvider } from "notistack";
import { useEffect, type ReactNode } from "react";
import { HashRouter } from "react-router";
import { getKeyboardShortcutString, KeyModifier } from "../../core/KeyboardShortcut";
import { displaySnack } from "../../core/snacks";
import { AchievementSnack } from "./AchievementSnack";
import { AppThemeProvider } from "./AppThemeProvider";
import { DialogProvider } from "../dialogs/DialogProvider";
import { OverlayHost } from "../overlay/OverlayHost";
import { ImagePreloader } from "./ImagePreloader";
import { SnackQueueRegistration } from "./SnackQueueRegistration";

const snackKinds = { achievement: AchievementSnack };

/** Surrounds the screens with everything that they rely on. */
export function AppRoot({ children }: { children: ReactNode }) {
  useSizeNotice();
  return (
    <HashRouter>
      <AppThemeProvider>
        <DialogProvider>
          <SnackbarProvider Components={snackKinds} classes={{ containerAnchorOriginTopRight: "SnacksUnderHeader" }}>
            <SnackQueueRegistration />
            <ImagePreloader>{children}</ImagePreloader>
            <OverlayHost />
          </SnackbarProvider>
        </DialogProvider>
      </AppThemeProvider>
    </HashRouter>
  );
}

function useSizeNotice(): void {
  const isWideEnough = useMediaQuery("(min-width:1363px)");
  const isHighEnough = useMediaQuery("(min-height:764px)");
  useEffect(() => {
    if (isWideEnough && isHighEnough) return;
    const zoomOut = getKeyboardShortcutString({ key: "-", modifiers: [KeyModifier.Ctrl] });
    displaySnack(
      `For a better experience, please make sure you have at least 1363 × 764 pixels available to display the app. Press ${zoomOut} to zoom out.`,
    );
  }, [isWideEnough, isHighEnough]);
}
