import type { RouteObject } from "react-router";
import type { AppId } from "../../core/AppId";
import { getPath } from "../../core/appPaths";
import { About } from "./About";
import { AppHome } from "./AppHome";
import { suiteHomeRoute } from "./suiteHomeRoute";

export const homeRoutes: RouteObject[] = [suiteHomeRoute, { path: getPath(undefined, "about"), element: <About /> }];

export const appHomeRoutes = (app: AppId): RouteObject[] => [{ index: true, element: <AppHome app={app} /> }];
