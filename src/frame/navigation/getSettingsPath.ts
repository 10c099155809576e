import { AppConfig } from "../../core/AppConfig";
import type { AppId } from "../../core/AppId";
import { getPath } from "../../core/appPaths";

/** Without an app: the general settings, below which all others lie. */
export const getSettingsPath = (app?: AppId): string =>
  getPath(undefined, app ? `settings/${AppConfig[app].urlId}` : "settings");
