import type { KeyboardShortcut } from "../../core/KeyboardShortcut";
import { isDialogOpen } from "../dialogs/isDialogOpen";
import { useKeyboardShortcut, type ShortcutHandler } from "./useKeyboardShortcut";

/** In an open menu or drop-down list, letters choose among its items. */
const isTypedInMenu = ({ target }: KeyboardEvent) =>
  target instanceof Element && target.closest("[role=menu], [role=listbox]") !== null;

/** Binds a key of a drill, an editor or a list. It does nothing while a dialog or a menu lies over the screen. */
export function useScreenKey(shortcut: KeyboardShortcut, onPress: ShortcutHandler, repeats?: boolean): void {
  useKeyboardShortcut(shortcut, (event) => !isDialogOpen() && !isTypedInMenu(event) && onPress(event), repeats);
}

interface ScreenKeyProps {
  shortcut: KeyboardShortcut;
  /** Answers whether the key was of use. */
  onPress: ShortcutHandler;
  repeats?: boolean;
}

/** The same as a part of what is drawn, for answers that have a key each. */
export function ScreenKey({ shortcut, onPress, repeats }: ScreenKeyProps) {
  useScreenKey(shortcut, onPress, repeats);
  return null;
}
