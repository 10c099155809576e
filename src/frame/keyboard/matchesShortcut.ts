import { KeyModifier, type KeyboardShortcut } from "../../core/KeyboardShortcut";

type KeyPress = Pick<KeyboardEvent, "key" | "code" | "ctrlKey" | "metaKey" | "altKey" | "shiftKey">;

const signsByCode: Readonly<Record<string, string>> = { Period: ".", Comma: "," };

/** Thai keys may type a mark for a letter, and one Arabic key types two letters. */
const foreignLetter = /^(?!\p{Script=Latin})[\p{Letter}\p{Mark}]{1,2}$/u;

/**
 * The name of a pressed key, as shortcuts know it. Its place counts instead where it types something that no shortcut
 * names: with Option on macOS (Option + T types "†"), on a keyboard that is set to another alphabet (A types "ф"), and
 * where digits need Shift (a French 5 types "("). Ctrl with + or - is left to the zoom.
 */
export function getKey({ key, code, altKey, ctrlKey, shiftKey }: KeyPress, isMacOS: boolean): string {
  const isDigit = code.startsWith("Digit") && !shiftKey && !(ctrlKey && /[+-]/.test(key));
  const goesByPlace = (isMacOS && altKey) || foreignLetter.test(key) || isDigit;
  const plainKey = goesByPlace ? (/^(?:Key|Digit)(.)$/.exec(code)?.[1] ?? signsByCode[code]) : undefined;
  return (plainKey ?? key).toLowerCase();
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
