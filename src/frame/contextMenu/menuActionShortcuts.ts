import { getKeyboardShortcutString, type KeyboardShortcut, KeyModifier } from "../../core/KeyboardShortcut";
import { MenuAction } from "../../core/menuActions";

const { Alt, Ctrl } = KeyModifier;

const editMode: KeyboardShortcut = { key: "e", modifiers: [Ctrl] };

/** The menu only shows them. The screen that offers an action binds its shortcut. */
export const menuActionShortcuts = {
  [MenuAction.Back]: { key: "ArrowLeft", modifiers: [Alt] },
  [MenuAction.Forward]: { key: "ArrowRight", modifiers: [Alt] },
  [MenuAction.ChangeTempo]: { key: "t", modifiers: [Alt] },
  [MenuAction.SaveConfiguration]: { key: "s", modifiers: [Ctrl] },
  [MenuAction.LoadConfiguration]: { key: "o", modifiers: [Ctrl] },
  [MenuAction.Refresh]: { key: "r", modifiers: [Ctrl] },
  [MenuAction.EditProgram]: { key: "m", modifiers: [Ctrl] },
  [MenuAction.EnterEditMode]: editMode,
  [MenuAction.ExitEditMode]: editMode,
  [MenuAction.SelectAll]: { key: "a", modifiers: [Ctrl] },
  [MenuAction.Cut]: { key: "x", modifiers: [Ctrl] },
  [MenuAction.Copy]: { key: "c", modifiers: [Ctrl] },
  [MenuAction.Paste]: { key: "v", modifiers: [Ctrl] },
} satisfies Partial<Record<MenuAction, KeyboardShortcut>>;

/** Empty for an action without a shortcut. */
export function getMenuActionShortcutString(action: MenuAction): string {
  const shortcuts: Partial<Record<MenuAction, KeyboardShortcut>> = menuActionShortcuts;
  const shortcut = shortcuts[action];
  return shortcut ? getKeyboardShortcutString(shortcut) : "";
}
