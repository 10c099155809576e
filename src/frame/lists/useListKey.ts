import type { KeyboardShortcut } from "../../core/KeyboardShortcut";
import { isDialogOpen } from "../dialogs/isDialogOpen";
import { useKeyboardShortcut, type ShortcutHandler } from "../keyboard/useKeyboardShortcut";

/** A shortcut of a list. It stands aside while a dialog or a menu lies over the list. */
export function useListKey(shortcut: KeyboardShortcut, handler: ShortcutHandler, repeats = false): void {
  const isCovered = ({ target }: KeyboardEvent) =>
    isDialogOpen() || (target instanceof Element && target.closest(".MuiMenu-root") !== null);
  useKeyboardShortcut(shortcut, (event) => !isCovered(event) && handler(event), repeats);
}
