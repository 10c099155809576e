import { useEffect, useEffectEvent } from "react";
import { type MenuActionCallback, MenuActionCallbacks } from "./MenuActionCallbacks";

/** Offers the actions of the window's menu to the calling component first, for as long as it is shown. */
export function useMenuAction(onAction: MenuActionCallback): void {
  const handle = useEffectEvent(onAction);
  useEffect(() => {
    const callback: MenuActionCallback = (action) => handle(action);
    MenuActionCallbacks.registerCallback(callback);
    return () => MenuActionCallbacks.unregisterCallback(callback);
  }, []);
}
