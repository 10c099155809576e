import type { RouteObject } from "react-router";
import { getPath } from "../../core/appPaths";
import { Account } from "./Account";

export const accountRoutes: RouteObject[] = [{ path: getPath(undefined, "account"), element: <Account /> }];
