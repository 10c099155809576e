import { isMacOS } from "./platform";

export enum KeyModifier {
  /** Command on macOS. */
  Ctrl = "Ctrl",
  Alt = "Alt",
  Shift = "Shift",
}

export interface KeyboardShortcut {
  /** As the platform names it ("ArrowLeft", "enter", " ", "t"); upper and lower case count as one. */
  readonly key: string;
  readonly modifiers?: readonly KeyModifier[];
}

const signs: Readonly<Record<string, string>> = {
  ArrowLeft: "←",
  ArrowRight: "→",
  ArrowUp: "↑",
  ArrowDown: "↓",
  " ": "SPACE",
};

/** A shortcut as menus and hints show it. */
export function getKeyboardShortcutString({ key, modifiers = [] }: KeyboardShortcut, isMac = isMacOS): string {
  const modifierSigns = {
    [KeyModifier.Ctrl]: isMac ? "⌘" : "Ctrl",
    [KeyModifier.Alt]: isMac ? "⌥" : "Alt",
    [KeyModifier.Shift]: "Shift",
  };
  const held = Object.values(KeyModifier).filter((modifier) => modifiers.includes(modifier));
  return [...held.map((modifier) => modifierSigns[modifier]), signs[key] ?? key.toUpperCase()].join(" + ");
}
