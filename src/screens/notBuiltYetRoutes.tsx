import type { RouteObject } from "react-router";
import type { AppId } from "../core/AppId";
import { NotBuiltYet, type ScreenTitle } from "./NotBuiltYet";

/** Routes that are known, so that menus and cards can lead there, and whose screens come later. */
export const notBuiltYetRoutes = (title: ScreenTitle, app: AppId | undefined, ...paths: string[]): RouteObject[] =>
  paths.map((path) => ({ path, element: <NotBuiltYet app={app} title={title} /> }));
