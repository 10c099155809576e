import { expect, test } from "vitest";
import { KeyModifier } from "../../core/KeyboardShortcut";
import { matchesShortcut } from "./matchesShortcut";

const { Ctrl, Alt, Shift } = KeyModifier;
const unpressed = {
  ...{ code: "", ctrlKey: false, metaKey: false, altKey: false, shiftKey: false },
  getModifierState: () => false,
};
/** As Windows tells of AltGr, and of Ctrl + Alt where AltGr types a sign. */
const altGr = { getModifierState: (name: string) => name === "AltGraph" };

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
  {
    what: "with Ctrl, a French - is 6",
    press: { key: "-", code: "Digit6", ctrlKey: true },
    shortcut: { key: "6", modifiers: [Ctrl] },
    matches: true,
  },
  { what: "a Czech 1 is also +", press: { key: "+", code: "Digit1" }, shortcut: { key: "+" }, matches: true },
  {
    what: "an English % is not 5",
    press: { key: "%", code: "Digit5", shiftKey: true },
    shortcut: { key: "5" },
    matches: false,
  },
  {
    what: "Dvorak's own row begins with 7",
    press: { key: "7", code: "Digit1" },
    shortcut: { key: "1" },
    matches: false,
  },
  {
    what: "a French Ctrl + Alt + 5 types a bracket",
    press: { key: "[", code: "Digit5", ...altGr },
    shortcut: { key: "5", modifiers: [Ctrl, Alt] },
    matches: true,
  },
  {
    what: "and is not the plain 5",
    press: { key: "[", code: "Digit5", ...altGr },
    shortcut: { key: "5" },
    matches: false,
  },
  { what: "none needs it for Space", press: { key: " ", shiftKey: true }, shortcut: { key: " " }, matches: false },
  { what: "a Russian keyboard has an A", press: { key: "ф", code: "KeyA" }, shortcut: { key: "a" }, matches: true },
  { what: "an Arabic B types two letters", press: { key: "لا", code: "KeyB" }, shortcut: { key: "b" }, matches: true },
  {
    what: "an Arabic Shift + C types a bracket",
    press: { key: "}", code: "KeyC", shiftKey: true },
    shortcut: { key: "c", modifiers: [Shift] },
    matches: true,
  },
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
