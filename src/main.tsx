import { createRoot } from "react-dom/client";
import { App } from "./app/App";
import { BrowserSupport } from "./core/platform";
import { AppRoot } from "./frame/root/AppRoot";
import { WrongPlatformFullScreenDialog } from "./frame/root/WrongPlatformFullScreenDialog";
import { AppRouter } from "./screens/AppRouter";

App.init();
createRoot(document.getElementById("root")!).render(
  BrowserSupport.isPlatformDesktop() ? (
    <AppRoot>
      <AppRouter />
    </AppRoot>
  ) : (
    <WrongPlatformFullScreenDialog />
  ),
);
