import type { RouteObject } from "react-router";
import { getPath } from "../../core/appPaths";
import { Home } from "./Home";

export const suiteHomeRoute: RouteObject = { path: getPath(undefined), element: <Home /> };
