import { expect, test } from "vitest";
import { AppId } from "../AppId";
import { AppButtonType } from "./AppButtonType";
import { getAppButtonTypeFromColor, getAppThemedColor } from "./appColors";
import { ThemeMode } from "./ThemeMode";

test("a colour that an app does not have is never guessed", () => {
  expect(getAppThemedColor(AppId.ZAV, ThemeMode.Dark, "Main")).toBe("#cc3e44");
  expect(getAppThemedColor(AppId.YOSK, ThemeMode.Dark, "DrillClefColor")).toBe("#AAAAAA");
  const missing = () => getAppThemedColor(AppId.YOSK, ThemeMode.Dark, "ActionBarLevel4");
  expect(missing).toThrow("Color 'ActionBarLevel4' is not valid for app 'yosk'");
});

test("a button takes its type from a colour of the suite in any letter case", () => {
  const types = ["#A32B30", "#1f4265", "#cc3e44"].map((color) => getAppButtonTypeFromColor(color));
  expect(types).toEqual([AppButtonType.Red, AppButtonType.Arcade, AppButtonType.Standard]);
});
