import type { RouteObject } from "react-router";
import { allApps, AppId } from "../core/AppId";
import { getPath } from "../core/appPaths";
import { MainLayout } from "../frame/mainLayout/MainLayout";
import { accountRoutes } from "./account/routes";
import { customTrainingRoutes } from "./custom/routes";
import { drillRoutes } from "./drills/routes";
import { appHomeRoutes, homeRoutes } from "./home/routes";
import { leaderboardRoutes } from "./leaderboards/routes";
import { NoSuchPage } from "./NoSuchPage";
import { practiceRoutes } from "./practice/routes";
import { settingsRoutes, soundBankRoutes } from "./settings/routes";

const appRoutes = (app: AppId): RouteObject => ({
  path: getPath(app),
  children: [
    appHomeRoutes,
    drillRoutes,
    practiceRoutes,
    customTrainingRoutes,
    leaderboardRoutes,
    soundBankRoutes,
  ].flatMap((routes) => routes(app)),
});

/** One list from every folder that has screens. */
export const routes: RouteObject[] = [
  {
    element: <MainLayout />,
    children: [...homeRoutes, ...settingsRoutes, ...accountRoutes, ...allApps.map(appRoutes)],
  },
  // Only the ear has theory. Without these two, "theory" would be taken for the number of a drill.
  ...[AppId.KIV, AppId.YOSK].map((app) => ({
    path: getPath(app, "classic/:level/:chapter/theory"),
    element: <NoSuchPage />,
  })),
  { path: "*", element: <NoSuchPage /> },
];
