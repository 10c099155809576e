/*
 * Gathers the colours of a staff for one theme, so that layouts can pass them to setInk by role.
 * The background is chosen here, white for any theme but Dark; the other colours are looked up by
 * key in the app's themed colours.
 */
import { AppId } from "../../core/AppId";
import { getAppThemedColor } from "../../core/theme/appColors";
import { ThemeMode } from "../../core/theme/ThemeMode";

/**
 * Derived from the returned object, so a colour added there is part of the type too.
 */
export type NoteStaffColors = Readonly<ReturnType<typeof getNoteStaffColors>>;

export function getNoteStaffColors(theme: ThemeMode) {
  return {
    background: theme === ThemeMode.Dark ? "#262626" : "#FFFFFF",
    staffLine: getAppThemedColor(AppId.YOSK, theme, "DrillStaffLineColor"),
    doubleBarLine: getAppThemedColor(AppId.YOSK, theme, "DrillDoubleBarLineColor"),
    clef: getAppThemedColor(AppId.YOSK, theme, "DrillClefColor"),
    accidental: getAppThemedColor(AppId.YOSK, theme, "DrillAccidentalColor"),
    note: getAppThemedColor(AppId.YOSK, theme, "DrillNoteColor"),
    correctNote: getAppThemedColor(AppId.YOSK, theme, "DrillCorrectNoteColor"),
    wrongNote: getAppThemedColor(AppId.YOSK, theme, "DrillWrongNoteColor"),
    ripple: getAppThemedColor(AppId.YOSK, theme, "DrillAnsweredNoteAnimationColor"),
    cursor: getAppThemedColor(AppId.YOSK, theme, "DrillCursorColor"),
  };
}
