import type { AppId } from "../../../core/AppId";
import { CustomProgramColor } from "../../../core/CustomProgramColor";
import { getAppThemedColor } from "../../../core/theme/appColors";
import { Colors } from "../../../core/theme/Colors";
import { ThemeMode } from "../../../core/theme/ThemeMode";
import type { CustomProgram } from "../../../drills/custom/CustomProgram";
import { getActionBarColor, getSecondaryColor } from "../../../drills/custom/customProgramColors";

export function getEditorColors(app: AppId, theme: ThemeMode, program?: CustomProgram) {
  const red = theme === ThemeMode.Dark ? Colors.Common.SuiteRed : Colors.Common.SuiteSecondaryRed;
  return {
    actionBarColor: program ? getActionBarColor(program.color) : getAppThemedColor(app, theme, "ActionBarCustomDrills"),
    secondaryColor: program && program.color !== CustomProgramColor.Red ? getSecondaryColor(program.color, theme) : red,
  };
}
