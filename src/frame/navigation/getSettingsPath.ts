import { AppConfig } from "../../core/AppConfig";
import type { AppId } from "../../core/AppId";
import { AppUtils } from "../../core/AppUtils";

/** Without an app: the general settings, below which all others lie. */
export const getSettingsPath = (app?: AppId): string =>
  AppUtils.getPath(undefined, app ? `settings/${AppConfig[app].urlId}` : "settings");
