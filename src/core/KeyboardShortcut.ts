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

const signsOnMac: Readonly<Record<KeyModifier, string>> = {
  [KeyModifier.Ctrl]: "⌘",
  [KeyModifier.Alt]: "⌥",
  [KeyModifier.Shift]: "Shift",
};

/** A shortcut as menus and hints show it. */
export function getKeyboardShortcutString({ key, modifiers = [] }: KeyboardShortcut, isMac = isMacOS): string {
  const held = Object.values(KeyModifier).filter((modifier) => modifiers.includes(modifier));
  const names = isMac ? held.map((modifier) => signsOnMac[modifier]) : held;
  return [...names, signs[key] ?? key.toUpperCase()].join(" + ");
}

/** Names the keys of a text as they are marked on this computer. Texts are written for those with Alt. */
export function nameKeysOfPlatform(markup: string, isMac = isMacOS): string {
  return isMac ? markup.replaceAll("<kbd>Alt</kbd>", `<kbd>${signsOnMac[KeyModifier.Alt]}</kbd>`) : markup;
}
