import type { RouteObject } from "react-router";
import { AppId } from "../../core/AppId";
import { notBuiltYetRoutes } from "../notBuiltYetRoutes";

/** Levels, chapters and drills are numbered from 1. */
export const drillRoutes = (app: AppId): RouteObject[] => [
  ...notBuiltYetRoutes(
    ["classic_mode_title", "main"],
    app,
    "classic",
    "classic/:level",
    "classic/:level/:chapter",
    "classic/:level/:chapter/:drill",
  ),
  ...notBuiltYetRoutes(["arcade_mode_title", "main"], app, "arcade", "arcade/:drill"),
  ...notBuiltYetRoutes(["achievements_title", "main"], app, "achievements"),
  ...(app === AppId.ZAV ? drillRoutesOfTheEar : []),
  ...(app === AppId.KIV ? notBuiltYetRoutes(["menu_calibrate", "menu"], app, "calibrate") : []),
];

const drillRoutesOfTheEar = [
  ...notBuiltYetRoutes(
    ["easy_mode_title", "main"],
    AppId.ZAV,
    "easy",
    "easy/:chapter",
    "easy/:chapter/:drill",
    "easy/:chapter/theory",
  ),
  ...notBuiltYetRoutes(["classic_mode_title", "main"], AppId.ZAV, "classic/:level/:chapter/theory"),
];
