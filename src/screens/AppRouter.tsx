import { useRoutes } from "react-router";
import { useStore } from "zustand";
import { DataStore } from "../core/stores/DataStore";
import { MenuAction } from "../core/menuActions";
import { TransientStore } from "../core/stores/TransientStore";
import { MenuActionCallbacks } from "../frame/contextMenu/MenuActionCallbacks";
import { menuActionShortcuts } from "../frame/contextMenu/menuActionShortcuts";
import { useAppNavigate } from "../frame/navigation/useAppNavigate";
import { useKeyboardShortcut } from "../frame/keyboard/useKeyboardShortcut";
import { SignIn } from "./account/SignIn";
import { FatalErrorScreen } from "./FatalErrorScreen";
import { ScreenErrorBoundary } from "./ScreenErrorBoundary";
import { useAvailableRoutes } from "./useAvailableRoutes";
import { useFatalErrorHandler } from "./useFatalErrorHandler";

/** Decides what the window shows. */
export function AppRouter() {
  const fatalError = useStore(TransientStore, (state) => state.fatalError);
  const isSignedIn = useStore(DataStore, (state) => state.user.uid > 0);
  const screen = useRoutes(useAvailableRoutes());

  useFatalErrorHandler(fatalError);
  useHistoryShortcut(MenuAction.Back, -1);
  useHistoryShortcut(MenuAction.Forward, 1);

  if (fatalError) return <FatalErrorScreen error={fatalError} />;
  return <ScreenErrorBoundary>{isSignedIn ? screen : <SignIn />}</ScreenErrorBoundary>;
}

function useHistoryShortcut(action: MenuAction.Back | MenuAction.Forward, steps: number): void {
  const navigate = useAppNavigate();
  useKeyboardShortcut(menuActionShortcuts[action], () => {
    if (!MenuActionCallbacks.onAction(action)) navigate(steps);
    return true;
  });
}
