import type { RouteObject } from "react-router";
import { AppUtils } from "../../core/AppUtils";
import { Account } from "./Account";

export const accountRoutes: RouteObject[] = [{ path: AppUtils.getPath(undefined, "account"), element: <Account /> }];
