import type { RouteObject } from "react-router";
import { AppId } from "../../core/AppId";
import { notBuiltYetRoutes } from "../notBuiltYetRoutes";

/** Tools for practising rhythm without questions. */
export const practiceRoutes = (app: AppId): RouteObject[] =>
  app === AppId.KIV
    ? [
        ...notBuiltYetRoutes(["polyrhythms_title", "main"], app, "polyrhythms"),
        ...notBuiltYetRoutes(["free_practice_title", "main"], app, "freepractice"),
      ]
    : [];
