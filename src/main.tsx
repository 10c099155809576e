import type { ReactNode } from "react";
import { createRoot } from "react-dom/client";
import { HashRouter } from "react-router";
import { App } from "./app/App";
import { ErrorHandler } from "./core/errors/ErrorHandler";
import { ErrorType } from "./core/errors/ErrorType";
import { BrowserSupport } from "./core/platform";
import { AppRoot } from "./frame/root/AppRoot";
import { WrongPlatformFullScreenDialog } from "./frame/root/WrongPlatformFullScreenDialog";
import { AppRouter } from "./screens/AppRouter";
import { FatalErrorScreen } from "./screens/FatalErrorScreen";

function start(): ReactNode {
  try {
    App.init();
  } catch (thrownError) {
    const error = { type: ErrorType.General, fatal: true, thrownError };
    ErrorHandler.onError(error);
    // Without the app root, which would wait for texts that nobody is loading.
    return (
      <HashRouter>
        <FatalErrorScreen error={error} />
      </HashRouter>
    );
  }
  if (!BrowserSupport.isPlatformDesktop()) return <WrongPlatformFullScreenDialog />;
  return (
    <AppRoot>
      <AppRouter />
    </AppRoot>
  );
}

createRoot(document.getElementById("root")!).render(start());
