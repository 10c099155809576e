import { expect, test } from "vitest";
import { getKeyboardShortcutString, KeyModifier } from "./KeyboardShortcut";

const { Ctrl, Alt, Shift } = KeyModifier;

test.each([
  { key: "ArrowLeft", modifiers: [Shift, Ctrl], isMac: false, shown: "Ctrl + Shift + ←" },
  { key: "t", modifiers: [Alt], isMac: false, shown: "Alt + T" },
  { key: "t", modifiers: [Alt, Ctrl], isMac: true, shown: "⌘ + ⌥ + T" },
  { key: " ", modifiers: undefined, isMac: true, shown: "SPACE" },
])("a shortcut reads $shown", ({ key, modifiers, isMac, shown }) => {
  expect(getKeyboardShortcutString({ key, modifiers }, isMac)).toBe(shown);
});
