import { expect, test } from "vitest";
import { getKeyboardShortcutString, KeyModifier, nameKeysOfPlatform } from "./KeyboardShortcut";

const { Ctrl, Alt, Shift } = KeyModifier;

test.each([
  { key: "ArrowLeft", modifiers: [Shift, Ctrl], isMac: false, shown: "Ctrl + Shift + ←" },
  { key: "t", modifiers: [Alt], isMac: false, shown: "Alt + T" },
  { key: "t", modifiers: [Alt, Ctrl], isMac: true, shown: "⌘ + ⌥ + T" },
  { key: " ", modifiers: undefined, isMac: true, shown: "SPACE" },
])("a shortcut reads $shown", ({ key, modifiers, isMac, shown }) => {
  expect(getKeyboardShortcutString({ key, modifiers }, isMac)).toBe(shown);
});

test("texts name the key that a Mac has in the place of Alt", () => {
  const text = "<kbd>Alt</kbd> + <kbd>3</kbd>";
  expect(nameKeysOfPlatform(text, true)).toBe("<kbd>⌥</kbd> + <kbd>3</kbd>");
  expect(nameKeysOfPlatform(text, false)).toBe(text);
});
