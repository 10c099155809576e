import { DrillMode } from "../core/DrillMode";
import { getAppThemedColor } from "../core/theme/appColors";
import type { ThemeMode } from "../core/theme/ThemeMode";
import { getActionBarColor, getSecondaryColor } from "../drills/custom/customProgramColors";
import type { DrillProps } from "../drills/DrillProps";
import { DrillTypeHelper } from "../drills/DrillTypeHelper";

/** The colour of the header above a drill. */
export function getDrillActionBarColor(drill: DrillProps, theme: ThemeMode): string {
  switch (drill.type) {
    case DrillMode.Classic:
      return getAppThemedColor(drill.app, theme, `ActionBarLevel${drill.level}`);
    case DrillMode.Easy:
      return DrillTypeHelper.getEasyChapterActionBarThemedColor(drill.chapter, theme);
    case DrillMode.Arcade:
      return getAppThemedColor(drill.app, theme, "ActionBarArcade");
    case DrillMode.CustomProgramDrill:
      return getActionBarColor(drill.customProgram.color);
    case DrillMode.QuickCustomDrill:
      return getAppThemedColor(drill.app, theme, "ActionBarCustomDrills");
  }
}

/** The colour of what stands out in a drill and in its results. */
export function getDrillAccentColor(drill: DrillProps, theme: ThemeMode): string {
  switch (drill.type) {
    case DrillMode.Classic:
      return getAppThemedColor(drill.app, theme, `SecondaryLevel${drill.level}`);
    case DrillMode.Easy:
      return DrillTypeHelper.getEasyChapterSecondaryThemedColor(drill.chapter, theme);
    case DrillMode.Arcade:
      return getAppThemedColor(drill.app, theme, "SecondaryArcade");
    case DrillMode.CustomProgramDrill:
      return getSecondaryColor(drill.customProgram.color, theme);
    case DrillMode.QuickCustomDrill:
      return getAppThemedColor(drill.app, theme, "SecondaryCustomDrills");
  }
}
