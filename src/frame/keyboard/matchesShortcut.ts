import { KeyModifier, type KeyboardShortcut } from "../../core/KeyboardShortcut";

type KeyPress = Pick<
  KeyboardEvent,
  "key" | "code" | "ctrlKey" | "metaKey" | "altKey" | "shiftKey" | "getModifierState"
>;

const signsByCode: Readonly<Record<string, string>> = { Period: ".", Comma: "," };

/** Thai keys may type a mark for a letter, and one Arabic key types two letters. */
const foreignLetter = /^(?!\p{Script=Latin})[\p{Letter}\p{Mark}]{1,2}$/u;

/** Arabic and Persian letters type these with Shift. */
const shiftedForeignLetter = /^[[\]{}\u200C]$/;

/**
 * The name of a pressed key, as shortcuts know it. Its place counts instead where it types something that no shortcut
 * names: with Option on macOS (Option + T types "†"), and on a keyboard that is set to another alphabet (A types "ф").
 */
export function getKey({ key, code, altKey, shiftKey }: KeyPress, isMacOS: boolean): string {
  const goesByPlace = (isMacOS && altKey) || foreignLetter.test(key) || (shiftKey && shiftedForeignLetter.test(key));
  const plainKey = goesByPlace ? (/^(?:Key|Digit)(.)$/.exec(code)?.[1] ?? signsByCode[code]) : undefined;
  return (plainKey ?? key).toLowerCase();
}

/**
 * Whether a key answers to this digit although it types something else: many keyboards need Shift for digits, and a French
 * 5 types "(" without it. A key that types another digit, a period or a comma is known by that.
 */
const hasDigit = ({ key, code, shiftKey }: KeyPress, digit: string): boolean =>
  code === `Digit${digit}` && !shiftKey && !/^[\d.,]$/.test(key);

export function matchesShortcut(press: KeyPress, { key, modifiers = [] }: KeyboardShortcut, isMacOS: boolean): boolean {
  const isTyped = getKey(press, isMacOS) === key.toLowerCase();
  if (!isTyped && !hasDigit(press, key)) return false;
  const [ctrl, foreign] = isMacOS ? [press.metaKey, press.ctrlKey] : [press.ctrlKey, press.metaKey];
  // Windows takes Ctrl + Alt for AltGr where that types a sign: a French Ctrl + Alt + 5 is "[", and says nothing of either.
  const isAltGr = !isTyped && press.getModifierState("AltGraph");
  if (foreign || (ctrl || isAltGr) !== modifiers.includes(KeyModifier.Ctrl)) return false;
  if ((press.altKey || isAltGr) !== modifiers.includes(KeyModifier.Alt)) return false;
  // Which digits and signs need Shift is the keyboard's affair: "+" does on one and not on the next.
  const isSign = key.length === 1 && key !== " " && key.toLowerCase() === key.toUpperCase();
  return isSign || press.shiftKey === modifiers.includes(KeyModifier.Shift);
}
