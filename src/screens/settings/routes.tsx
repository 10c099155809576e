import type { RouteObject } from "react-router";
import { AppConfig } from "../../core/AppConfig";
import { allApps, AppId } from "../../core/AppId";
import { AppUtils } from "../../core/AppUtils";
import { notBuiltYetRoutes } from "../notBuiltYetRoutes";

export const settingsRoutes: RouteObject[] = notBuiltYetRoutes(
  ["menu_settings", "menu"],
  undefined,
  AppUtils.getPath(undefined, "settings"),
  ...allApps.map((app) => AppUtils.getPath(undefined, `settings/${AppConfig[app].urlId}`)),
);

/** The rhythm app chooses its sounds in its settings. */
export const soundBankRoutes = (app: AppId): RouteObject[] =>
  app === AppId.KIV ? [] : notBuiltYetRoutes(["title_soundbanks", "titles"], app, "soundbanks");
