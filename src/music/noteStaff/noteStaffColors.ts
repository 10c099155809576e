import { AppId } from "../../core/AppId";
import { AppUtils } from "../../core/AppUtils";
import { ThemeMode } from "../../core/theme/ThemeMode";

export type NoteStaffColors = Readonly<ReturnType<typeof getNoteStaffColors>>;

export function getNoteStaffColors(theme: ThemeMode) {
  return {
    background: theme === ThemeMode.Dark ? "#262626" : "#FFFFFF",
    staffLine: AppUtils.getAppThemedColor(AppId.YOSK, theme, "DrillStaffLineColor"),
    doubleBarLine: AppUtils.getAppThemedColor(AppId.YOSK, theme, "DrillDoubleBarLineColor"),
    clef: AppUtils.getAppThemedColor(AppId.YOSK, theme, "DrillClefColor"),
    accidental: AppUtils.getAppThemedColor(AppId.YOSK, theme, "DrillAccidentalColor"),
    note: AppUtils.getAppThemedColor(AppId.YOSK, theme, "DrillNoteColor"),
    correctNote: AppUtils.getAppThemedColor(AppId.YOSK, theme, "DrillCorrectNoteColor"),
    wrongNote: AppUtils.getAppThemedColor(AppId.YOSK, theme, "DrillWrongNoteColor"),
    ripple: AppUtils.getAppThemedColor(AppId.YOSK, theme, "DrillAnsweredNoteAnimationColor"),
    cursor: AppUtils.getAppThemedColor(AppId.YOSK, theme, "DrillCursorColor"),
  };
}
