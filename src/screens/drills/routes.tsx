import type { RouteObject } from "react-router";
import { AppId } from "../../core/AppId";
import { AchievementsScreen } from "./achievements/AchievementsScreen";
import { ArcadeDrillRoute } from "./ArcadeDrillRoute";
import { CalibrationScreen } from "../kiv/calibration/CalibrationScreen";
import { ClassicDrill } from "./ClassicDrill";
import { EasyDrillRoute } from "./EasyDrillRoute";
import { ArcadeDrillsScreen } from "./lists/ArcadeDrillsScreen";
import { ChapterScreen } from "./lists/ChapterScreen";
import { EasyChapterScreen } from "./lists/EasyChapterScreen";
import { EasyChaptersScreen } from "./lists/EasyChaptersScreen";
import { LevelScreen } from "./lists/LevelScreen";
import { LevelsScreen } from "./lists/LevelsScreen";
import { TheoryScreen } from "./theory/TheoryScreen";

/** Levels, chapters and drills are numbered from 1. */
export const drillRoutes = (app: AppId): RouteObject[] => [
  { path: "classic", element: <LevelsScreen app={app} /> },
  { path: "classic/:level", element: <LevelScreen app={app} /> },
  { path: "classic/:level/:chapter", element: <ChapterScreen app={app} /> },
  { path: "classic/:level/:chapter/:drill", element: <ClassicDrill app={app} /> },
  { path: "arcade", element: <ArcadeDrillsScreen app={app} /> },
  { path: "arcade/:drill", element: <ArcadeDrillRoute app={app} /> },
  { path: "achievements", element: <AchievementsScreen app={app} /> },
  ...(app === AppId.ZAV ? drillRoutesOfTheEar : []),
  ...(app === AppId.KIV ? [{ path: "calibrate", element: <CalibrationScreen /> }] : []),
];

const drillRoutesOfTheEar: RouteObject[] = [
  { path: "easy", element: <EasyChaptersScreen /> },
  { path: "easy/:chapter", element: <EasyChapterScreen /> },
  { path: "easy/:chapter/:drill", element: <EasyDrillRoute /> },
  { path: "easy/:chapter/theory", element: <TheoryScreen /> },
  { path: "classic/:level/:chapter/theory", element: <TheoryScreen /> },
];
