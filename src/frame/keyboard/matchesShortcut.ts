import { KeyModifier, type KeyboardShortcut } from "../../core/KeyboardShortcut";

type KeyPress = Pick<KeyboardEvent, "key" | "code" | "ctrlKey" | "metaKey" | "altKey" | "shiftKey">;

/** What the key says, without what Option makes of it on macOS (there Option + T types "†"). */
function getKey({ key, code, altKey }: KeyPress, isMacOS: boolean): string {
  return ((isMacOS && altKey && /^(?:Key|Digit)(.)$/.exec(code)?.[1]) || key).toLowerCase();
}

export function matchesShortcut(press: KeyPress, { key, modifiers = [] }: KeyboardShortcut, isMacOS: boolean): boolean {
  if (getKey(press, isMacOS) !== key.toLowerCase()) return false;
  const [ctrl, foreign] = isMacOS ? [press.metaKey, press.ctrlKey] : [press.ctrlKey, press.metaKey];
  if (foreign || ctrl !== modifiers.includes(KeyModifier.Ctrl)) return false;
  if (press.altKey !== modifiers.includes(KeyModifier.Alt)) return false;
  // Which digits and signs need Shift is the keyboard's affair: "+" does on one and not on the next.
  const isSign = key.length === 1 && key !== " " && key.toLowerCase() === key.toUpperCase();
  return isSign || press.shiftKey === modifiers.includes(KeyModifier.Shift);
}
