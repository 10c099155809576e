import type { KeyboardShortcut } from "../../core/KeyboardShortcut";
import { isDialogOpen } from "../dialogs/isDialogOpen";
import { useKeyboardShortcut, type ShortcutHandler } from "../keyboard/useKeyboardShortcut";

/** In an open menu, letters choose among its items. */
const isTypedInMenu = ({ target }: KeyboardEvent) =>
  target instanceof Element && target.closest("[role=menu]") !== null;

/** Binds a key of a drill. It does nothing while a dialog or a menu lies over the drill. */
export function useDrillKey(shortcut: KeyboardShortcut, onPress: ShortcutHandler, repeats?: boolean): void {
  useKeyboardShortcut(shortcut, (event) => !isDialogOpen() && !isTypedInMenu(event) && onPress(event), repeats);
}

interface DrillKeyProps {
  shortcut: KeyboardShortcut;
  /** Answers whether the key was of use. */
  onPress: () => boolean;
}

/** The same as a part of what is drawn, for answers that have a key each. */
export function DrillKey({ shortcut, onPress }: DrillKeyProps) {
  useDrillKey(shortcut, onPress);
  return null;
}
