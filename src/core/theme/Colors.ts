import { AppId } from "../AppId";
import { ThemeMode } from "./ThemeMode";

/** The colours of the suite, whatever the app. */
const Common = {
  SuiteRed: "#a32b30",
  SuiteOrange: "#ee6a4c",
  SuiteGreen: "#55ad7e",
  SuiteBlue: "#36778e",
  SuiteArcadeBlue: "#1f4265",
  SuiteLightenRed: "#cc3e44",
  SuiteSecondaryRed: "#FF1111",
  SuiteSecondaryOrange: "#ee6a4c",
  SuiteSecondaryGreen: "#55ad7e",
  SuiteSecondaryBlue: "#36778e",
  SuiteSecondaryArcadeBlue: "#489ebc",
  SuiteSecondaryArcadeBlue_Dark: "#44617e",
};

const zavLight = {
  Main: Common.SuiteRed,
  ActionBarDefault: Common.SuiteRed,
  ActionBarLevel1: Common.SuiteRed,
  ActionBarLevel2: Common.SuiteOrange,
  ActionBarLevel3: Common.SuiteBlue,
  ActionBarLevel4: Common.SuiteGreen,
  ActionBarEasyChapterInterval: Common.SuiteRed,
  ActionBarEasyChapterChord: Common.SuiteGreen,
  ActionBarEasyChapterScale: Common.SuiteBlue,
  ActionBarCustomDrills: Common.SuiteRed,
  ActionBarAchievements: Common.SuiteRed,
  ActionBarArcade: Common.SuiteArcadeBlue,
  ActionBarLeaderboards: "#4c5b54",
  SecondaryDefault: Common.SuiteSecondaryRed,
  SecondaryLevel1: Common.SuiteSecondaryRed,
  SecondaryLevel2: Common.SuiteSecondaryOrange,
  SecondaryLevel3: Common.SuiteSecondaryBlue,
  SecondaryLevel4: Common.SuiteSecondaryGreen,
  SecondaryEasyChapterInterval: Common.SuiteSecondaryRed,
  SecondaryEasyChapterChord: Common.SuiteSecondaryGreen,
  SecondaryEasyChapterScale: Common.SuiteSecondaryBlue,
  SecondaryCustomDrills: Common.SuiteSecondaryRed,
  SecondaryArcade: Common.SuiteSecondaryArcadeBlue,
  SnackBarAction: "#FA0000",
};

const zavDark: typeof zavLight = {
  ...zavLight,
  Main: Common.SuiteLightenRed,
  SecondaryArcade: Common.SuiteSecondaryArcadeBlue_Dark,
  SnackBarAction: Common.SuiteRed,
};

const yoskLight = {
  Main: Common.SuiteBlue,
  ActionBarDefault: Common.SuiteBlue,
  ActionBarLevel1: Common.SuiteBlue,
  ActionBarLevel2: Common.SuiteGreen,
  ActionBarLevel3: Common.SuiteRed,
  ActionBarCustomDrills: Common.SuiteBlue,
  ActionBarAchievements: Common.SuiteBlue,
  ActionBarArcade: Common.SuiteArcadeBlue,
  ActionBarLeaderboards: "#4c5b54",
  SecondaryDefault: Common.SuiteSecondaryBlue,
  SecondaryLevel1: Common.SuiteSecondaryBlue,
  SecondaryLevel2: Common.SuiteSecondaryGreen,
  SecondaryLevel3: Common.SuiteSecondaryRed,
  SecondaryCustomDrills: Common.SuiteSecondaryBlue,
  SecondaryArcade: Common.SuiteSecondaryArcadeBlue,
  SnackBarAction: Common.SuiteBlue,
  DrillStaffLineColor: "#1C1C1C",
  DrillDoubleBarLineColor: "#1C1C1C",
  DrillClefColor: "#1C1C1C",
  DrillAccidentalColor: "#1C1C1C",
  DrillNoteColor: "#1C1C1C",
  DrillCorrectNoteColor: "#1C1C1C",
  DrillWrongNoteColor: Common.SuiteRed,
  DrillAnsweredNoteAnimationColor: "#a32b300F",
  DrillCursorColor: "#0000000F",
};

const yoskDark: typeof yoskLight = {
  ...yoskLight,
  SecondaryArcade: Common.SuiteSecondaryArcadeBlue_Dark,
  DrillStaffLineColor: "#666666",
  DrillDoubleBarLineColor: "#AAAAAA",
  DrillClefColor: "#AAAAAA",
  DrillAccidentalColor: "#AAAAAA",
  DrillNoteColor: "#AAAAAA",
  DrillCorrectNoteColor: "#AAAAAA",
  DrillWrongNoteColor: Common.SuiteOrange,
  DrillAnsweredNoteAnimationColor: "#FFFFFF1F",
  DrillCursorColor: "#FFFFFF1F",
};

const kivLight = {
  Main: Common.SuiteGreen,
  ActionBarDefault: Common.SuiteGreen,
  ActionBarLevel1: Common.SuiteGreen,
  ActionBarLevel2: Common.SuiteBlue,
  ActionBarLevel3: Common.SuiteRed,
  ActionBarLevel4: Common.SuiteOrange,
  ActionBarCustomDrills: Common.SuiteGreen,
  ActionBarAchievements: Common.SuiteGreen,
  ActionBarArcade: Common.SuiteArcadeBlue,
  ActionBarLeaderboards: "#4c5b54",
  SecondaryDefault: Common.SuiteSecondaryGreen,
  SecondaryLevel1: Common.SuiteSecondaryGreen,
  SecondaryLevel2: Common.SuiteSecondaryBlue,
  SecondaryLevel3: Common.SuiteSecondaryRed,
  SecondaryLevel4: Common.SuiteSecondaryOrange,
  SecondaryCustomDrills: Common.SuiteSecondaryGreen,
  SecondaryArcade: Common.SuiteSecondaryArcadeBlue,
  SnackBarAction: Common.SuiteGreen,
  DrillStaffLineColor: "#1C1C1C",
  DrillStaffSymbolColor: "#1C1C1C",
  DrillBeatCursorColor: "#0000000F",
  CustomDrillsFormTimeSignatureButtonSymbolColor: "#1C1C1C",
  CustomDrillsFormTimeSignatureButtonTextColor: "#999999",
  PolyrhythmsDecompositionOverlayCursorColor: "#2f4d58",
};

const kivDark: typeof kivLight = {
  ...kivLight,
  SecondaryArcade: Common.SuiteSecondaryArcadeBlue_Dark,
  DrillStaffLineColor: "#666666",
  DrillStaffSymbolColor: "#AAAAAA",
  DrillBeatCursorColor: "#FFFFFF1F",
  CustomDrillsFormTimeSignatureButtonSymbolColor: "#AAAAAA",
  CustomDrillsFormTimeSignatureButtonTextColor: "#777777",
};

/** The colours that all apps share, and those of each app. Screens ask `getAppThemedColor`. */
export const Colors = {
  Common,
  [AppId.ZAV]: { [ThemeMode.Light]: zavLight, [ThemeMode.Dark]: zavDark },
  [AppId.YOSK]: { [ThemeMode.Light]: yoskLight, [ThemeMode.Dark]: yoskDark },
  [AppId.KIV]: { [ThemeMode.Light]: kivLight, [ThemeMode.Dark]: kivDark },
};

/** A colour that at least one app has. Those of a level may be named by its number. */
export type ColorName =
  | keyof typeof zavLight
  | keyof typeof yoskLight
  | keyof typeof kivLight
  | `${"ActionBar" | "Secondary"}Level${number}`;
