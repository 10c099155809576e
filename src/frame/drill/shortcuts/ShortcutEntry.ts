import { getKeyboardShortcutString, type KeyModifier } from "../../../core/KeyboardShortcut";

/** One line of the list of shortcuts. */
export interface ShortcutEntry {
  /** With markup. */
  readonly label: string;
  readonly keys: readonly string[];
  /** Any of the keys does the same. Otherwise each has its own thing of a row to itself. */
  readonly isAnyKey: boolean;
}

/** Ends a row of keys that goes on in the same way. */
export const andSoOn = "…";

export const entry = (label: string, ...keys: readonly string[]): ShortcutEntry => ({ label, keys, isAnyKey: false });

export const anyKeyEntry = (label: string, ...keys: readonly string[]): ShortcutEntry => ({
  label,
  keys,
  isAnyKey: true,
});

export const press = (key: string | number, ...modifiers: readonly KeyModifier[]): string =>
  getKeyboardShortcutString({ key: String(key), modifiers });
