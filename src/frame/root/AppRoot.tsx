import useMediaQuery from "@mui/material/useMediaQuery";
import { SnackbarProvider } from "notistack";
import { useEffect, type ReactNode } from "react";
import { HashRouter } from "react-router";
import { useStore } from "zustand";
import { getKeyboardShortcutString, KeyModifier } from "../../core/KeyboardShortcut";
import { displaySimpleSnack } from "../../core/snacks";
import { TransientStore } from "../../core/stores/TransientStore";
import { formatString } from "../../core/texts/getString";
import { TranslationHelperStatus } from "../../core/texts/TranslationHelperStatus";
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

/** In CSS pixels. */
const neededSize = { width: 1363, height: 764 };

function useSizeNotice(): void {
  const isWideEnough = useMediaQuery(`(min-width:${neededSize.width}px)`);
  const isHighEnough = useMediaQuery(`(min-height:${neededSize.height}px)`);
  const hasTexts = useStore(
    TransientStore,
    ({ translationHelperStatus }) => translationHelperStatus !== TranslationHelperStatus.Loading,
  );
  useEffect(() => {
    if (!hasTexts || (isWideEnough && isHighEnough)) return;
    const zoomOut = getKeyboardShortcutString({ key: "-", modifiers: [KeyModifier.Ctrl] });
    displaySimpleSnack(formatString("window_too_small", "web", { ...neededSize, zoom_out_shortcut: zoomOut }));
  }, [hasTexts, isWideEnough, isHighEnough]);
}
