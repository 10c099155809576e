import type { RouteObject } from "react-router";
import { AppId } from "../../core/AppId";
import { AppUtils } from "../../core/AppUtils";
import { notBuiltYetRoutes } from "../notBuiltYetRoutes";

export const accountRoutes: RouteObject[] = notBuiltYetRoutes(
  ["menu_my_account", "menu"],
  undefined,
  AppUtils.getPath(undefined, "account"),
);

const leaderboardsOfTheEar = [
  "leaderboards/classic",
  "leaderboards/classic/:level",
  "leaderboards/classic/:level/:chapter",
  "leaderboards/easy",
  "leaderboards/easy/:chapter",
];

export const leaderboardRoutes = (app: AppId): RouteObject[] =>
  notBuiltYetRoutes(
    ["leaderboards_title", "main"],
    app,
    "leaderboards",
    "leaderboards/arcade",
    "leaderboards/arcade/:drill",
    ...(app === AppId.ZAV ? leaderboardsOfTheEar : []),
  );
