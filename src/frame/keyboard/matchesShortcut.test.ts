import { expect, test } from "vitest";
import { KeyModifier } from "../../core/KeyboardShortcut";
import { matchesShortcut } from "./matchesShortcut";

const { Ctrl, Alt } = KeyModifier;
const unpressed = { code: "", ctrlKey: false, metaKey: false, altKey: false, shiftKey: false };

const r = { key: "r", modifiers: [Ctrl] };

test.each([
  { what: "Caps Lock changes nothing", press: { key: "X" }, shortcut: { key: "x" }, matches: true },
  { what: "names of keys come in both cases", press: { key: "Home" }, shortcut: { key: "home" }, matches: true },
  { what: "Alt + 7 is not 7", press: { key: "7", altKey: true }, shortcut: { key: "7" }, matches: false },
  { what: "Shift + X is not X", press: { key: "X", shiftKey: true }, shortcut: { key: "x" }, matches: false },
  {
    what: "some keyboards need Shift for +",
    press: { key: "+", shiftKey: true },
    shortcut: { key: "+" },
    matches: true,
  },
  { what: "French ones need it for 1", press: { key: "1", shiftKey: true }, shortcut: { key: "1" }, matches: true },
  { what: "and do without it here", press: { key: "(", code: "Digit5" }, shortcut: { key: "5" }, matches: true },
  { what: "none needs it for Space", press: { key: " ", shiftKey: true }, shortcut: { key: " " }, matches: false },
  { what: "a Russian keyboard has an A", press: { key: "ф", code: "KeyA" }, shortcut: { key: "a" }, matches: true },
  { what: "an Arabic B types two letters", press: { key: "لا", code: "KeyB" }, shortcut: { key: "b" }, matches: true },
  { what: "a Thai Y types a mark", press: { key: "ั", code: "KeyY" }, shortcut: { key: "y" }, matches: true },
  {
    what: "a French one has Q in that place",
    press: { key: "q", code: "KeyA" },
    shortcut: { key: "a" },
    matches: false,
  },
  { what: "the Windows key is not Ctrl", press: { key: "r", metaKey: true }, shortcut: r, matches: false },
])("$what", ({ press, shortcut, matches }) => {
  expect(matchesShortcut({ ...unpressed, ...press }, shortcut, false)).toBe(matches);
});

test.each([
  { what: "Command stands for Ctrl", press: { key: "r", metaKey: true }, shortcut: r, matches: true },
  {
    what: "Ctrl itself stands for nothing",
    press: { key: "r", ctrlKey: true },
    shortcut: { key: "r" },
    matches: false,
  },
  {
    what: "Option types signs",
    press: { key: "†", code: "KeyT", altKey: true },
    shortcut: { key: "t", modifiers: [Alt] },
    matches: true,
  },
  {
    what: "Option makes ≥ of the period",
    press: { key: "≥", code: "Period", altKey: true },
    shortcut: { key: ".", modifiers: [Alt] },
    matches: true,
  },
  {
    what: "Option makes ≤ of the comma",
    press: { key: "≤", code: "Comma", altKey: true },
    shortcut: { key: ",", modifiers: [Alt] },
    matches: true,
  },
])("on macOS $what", ({ press, shortcut, matches }) => {
  expect(matchesShortcut({ ...unpressed, ...press }, shortcut, true)).toBe(matches);
});
