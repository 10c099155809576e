import { useEffect } from "react";
import type { MenuAction } from "../../core/menuActions";

const boundActions = new Set<MenuAction>();

/** Tells the menu that the action's key does what its entry says, for as long as the calling component is shown. */
export function useBoundAction(action: MenuAction): void {
  useEffect(() => {
    boundActions.add(action);
    return () => void boundActions.delete(action);
  }, [action]);
}

/** As it is when the menu opens. */
export function isActionBound(action: MenuAction): boolean {
  return boundActions.has(action);
}
