import { AppId } from "../../core/AppId";
import { AppButtonType } from "../../core/theme/AppButtonType";
import { Colors } from "../../core/theme/Colors";
import { CustomProgramColor } from "../../core/CustomProgramColor";
import { getAppButtonTypeFromColor } from "../../core/theme/appColors";
import { ThemeMode } from "../../core/theme/ThemeMode";

const { Common } = Colors;
const { Red, Orange, Blue, Green, Arcade } = CustomProgramColor;

/** In the order of the picker. */
export const offeredProgramColors: Readonly<Record<AppId, readonly CustomProgramColor[]>> = {
  [AppId.ZAV]: [Red, Orange, Green, Blue, Arcade],
  [AppId.YOSK]: [Arcade, Blue, Green, Orange, Red],
  [AppId.KIV]: [Green, Red, Orange, Blue, Arcade],
};

const colors: Readonly<Record<CustomProgramColor, { actionBar: string; secondary: string }>> = {
  [CustomProgramColor.Red]: { actionBar: Common.SuiteRed, secondary: Common.SuiteSecondaryRed },
  [CustomProgramColor.Orange]: { actionBar: Common.SuiteOrange, secondary: Common.SuiteSecondaryOrange },
  [CustomProgramColor.Blue]: { actionBar: Common.SuiteBlue, secondary: Common.SuiteSecondaryBlue },
  [CustomProgramColor.Green]: { actionBar: Common.SuiteGreen, secondary: Common.SuiteSecondaryGreen },
  [CustomProgramColor.Arcade]: { actionBar: Common.SuiteArcadeBlue, secondary: Common.SuiteSecondaryArcadeBlue },
};

/** Programs come from other users too, whose colour may be one that this version does not know. */
const getColors = (color: CustomProgramColor) => colors[color] ?? colors[CustomProgramColor.Red];

export function getActionBarColor(color: CustomProgramColor): string {
  return getColors(color).actionBar;
}

export function getMatchingButtonType(color: CustomProgramColor): AppButtonType {
  return color in colors ? getAppButtonTypeFromColor(getActionBarColor(color)) : AppButtonType.Standard;
}

export function getSecondaryColor(color: CustomProgramColor, theme: ThemeMode): string {
  const isDarkArcade = color === CustomProgramColor.Arcade && theme === ThemeMode.Dark;
  return isDarkArcade ? Common.SuiteSecondaryArcadeBlue_Dark : getColors(color).secondary;
}
