import { expect, test, vi } from "vitest";
import { AppButtonType } from "./theme/AppButtonType";
import { AppId } from "./AppId";
import { AppUtils } from "./AppUtils";
import { Language } from "./texts/Language";
import { NoteNaming } from "./choices/NoteNaming";
import { ThemeMode } from "./theme/ThemeMode";

test("routes are built for an app or for the suite", () => {
  expect(AppUtils.getPath(AppId.ZAV, "classic/1/2")).toBe("/zavelin/classic/1/2");
  expect(AppUtils.getPath(AppId.KIV)).toBe("/kivrel");
  expect(AppUtils.getPath(undefined, "settings")).toBe("/settings");
  expect(AppUtils.getPath(undefined)).toBe("/");
});

test.each([
  { path: "/yoskel/classic", app: AppId.YOSK },
  { path: "/settings/kivrel", app: AppId.KIV },
  { path: "/about", app: undefined },
])("$path lies in $app", ({ path, app }) => {
  expect(AppUtils.getCurrentAppFromPathname(path, undefined)).toBe(app);
});

test("a colour that an app does not have is never guessed", () => {
  expect(AppUtils.getAppThemedColor(AppId.ZAV, ThemeMode.Dark, "Main")).toBe("#cc3e44");
  expect(AppUtils.getAppThemedColor(AppId.YOSK, ThemeMode.Dark, "DrillClefColor")).toBe("#AAAAAA");
  const missing = () => AppUtils.getAppThemedColor(AppId.YOSK, ThemeMode.Dark, "ActionBarLevel4");
  expect(missing).toThrow("Color 'ActionBarLevel4' is not valid for app 'yosk'");
});

test("a button takes its type from a colour of the suite in any letter case", () => {
  const types = ["#A32B30", "#1f4265", "#cc3e44"].map((color) => AppUtils.getAppButtonTypeFromColor(color));
  expect(types).toEqual([AppButtonType.Red, AppButtonType.Arcade, AppButtonType.Standard]);
});

test("uids sort by time, and their random part always takes two digits", () => {
  vi.spyOn(Date, "now").mockReturnValue(1_700_000_000_000);
  vi.spyOn(Math, "random").mockReturnValue(0.07);
  expect(AppUtils.getUID()).toBe("170000000000007");
  expect(AppUtils.getShortUID()).toBe((43_856_000_000_007).toString(36));
});

test("Dutch readers find their own note names where notes are read", () => {
  expect(AppUtils.getDefaultNoteNamesFromLanguage(AppId.YOSK, Language.Dutch)).toBe(NoteNaming.DutchFull);
  expect(AppUtils.getDefaultNoteNamesFromLanguage(AppId.ZAV, Language.Dutch)).toBe(NoteNaming.English);
});

test.each([
  { language: Language.German, naming: NoteNaming.German },
  { language: Language.French, naming: NoteNaming.French },
  { language: Language.PortugueseBrazil, naming: NoteNaming.English },
])("in language $language chords are named as in naming $naming", ({ language, naming }) => {
  expect(AppUtils.getDefaultChordNamesFromLanguage(language)).toBe(naming);
});
