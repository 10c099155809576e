import type { MenuAction } from "../../core/menuActions";

/** Returns true when it has done what the action asks for. */
export type MenuActionCallback = (action: MenuAction) => boolean;

const callbacks = new Set<MenuActionCallback>();

/** Screens that take a menu action into their own hands while they are shown. */
export const MenuActionCallbacks = {
  registerCallback(callback: MenuActionCallback): void {
    callbacks.add(callback);
  },

  unregisterCallback(callback: MenuActionCallback): void {
    callbacks.delete(callback);
  },

  /** Asks in the order of registration; the first to handle the action ends the search. */
  onAction(action: MenuAction): boolean {
    return [...callbacks].some((callback) => callback(action));
  },
};
