import type { ReactNode } from "react";
import { createRoot } from "react-dom/client";
import { HashRouter } from "react-router";
import { App } from "./app/App";
import { ErrorHandler } from "./core/errors/ErrorHandler";
import type { ErrorRecord } from "./core/errors/ErrorRecord";
import { ErrorType } from "./core/errors/ErrorType";
import { BrowserSupport } from "./core/platform";
import { SettingsStore } from "./core/stores/SettingsStore";
import { TranslationHelper } from "./core/texts/TranslationHelper";
import { AppRoot } from "./frame/root/AppRoot";
import { WrongPlatformFullScreenDialog } from "./frame/root/WrongPlatformFullScreenDialog";
import { AppRouter } from "./screens/AppRouter";
import { FatalErrorScreen } from "./screens/FatalErrorScreen";

function start(): ReactNode {
  const isDesktop = BrowserSupport.isPlatformDesktop();
  if (isDesktop && !BrowserSupport.isBrowserSupported()) {
    // Nothing but the texts: what works in the background would fail in such a browser, piece by piece.
    new TranslationHelper(SettingsStore.getState().general.language);
    return <StartFailure error={{ type: ErrorType.UnsupportedBrowser, fatal: true }} />;
  }
  try {
    App.init();
  } catch (thrownError) {
    const error = { type: ErrorType.General, fatal: true, thrownError };
    ErrorHandler.onError(error);
    return <StartFailure error={error} />;
  }
  if (!isDesktop) return <WrongPlatformFullScreenDialog />;
  return (
    <AppRoot>
      <AppRouter />
    </AppRoot>
  );
}

/** Without the app root, which would wait for all texts, and they may never come. */
const StartFailure = ({ error }: { error: ErrorRecord }) => (
  <HashRouter>
    <FatalErrorScreen error={error} />
  </HashRouter>
);

createRoot(document.getElementById("root")!).render(start());
