import { AppId } from "../AppId";
import { AppButtonType } from "./AppButtonType";
import { Colors, type ColorName } from "./Colors";
import type { ThemeMode } from "./ThemeMode";

const { Common } = Colors;

const avatarColors: Readonly<Record<AppId, string>> = {
  [AppId.ZAV]: "#d45d62",
  [AppId.YOSK]: "#5e92a5",
  [AppId.KIV]: "#77bd98",
};

const buttonTypes = new Map([
  [Common.SuiteRed, AppButtonType.Red],
  [Common.SuiteOrange, AppButtonType.Orange],
  [Common.SuiteGreen, AppButtonType.Green],
  [Common.SuiteBlue, AppButtonType.Blue],
  [Common.SuiteArcadeBlue, AppButtonType.Arcade],
]);

export function getAppThemedColor(app: AppId, theme: ThemeMode, name: ColorName): string {
  const palettes = Colors[app];
  if (!palettes) throw new Error(`Invalid app ${app}`);
  const palette: Readonly<Record<string, string>> | undefined = palettes[theme];
  if (!palette) throw new Error(`Invalid theme ${theme}`);
  const color = palette[name];
  if (!color) throw new Error(`Color '${name}' is not valid for app '${app}'`);
  return color;
}

export const getAvatarColor = (app: AppId): string => avatarColors[app];

export function getAppButtonTypeFromColor(color: string): AppButtonType {
  return buttonTypes.get(color.toLowerCase()) ?? AppButtonType.Standard;
}
