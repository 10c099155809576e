/*
 * Maps the paths of the settings to their screens and gives each app except KIV a route to its
 * sound banks. The key on SoundBanks makes React start afresh when the app changes, so no state
 * passes from one app to another.
 */
import type { RouteObject } from "react-router";
import { AppId } from "../../core/AppId";
import { getSettingsPath } from "../../frame/navigation/getSettingsPath";
import { GeneralSettings } from "./GeneralSettings";
import { KivSettings } from "./KivSettings";
import { SoundBanks } from "./soundBanks/SoundBanks";
import { YoskSettings } from "./YoskSettings";
import { ZavSettings } from "./ZavSettings";

/**
 * A new app needs an entry here, as the menu takes its links from allApps and not from this list.
 */
export const settingsRoutes: RouteObject[] = [
  { path: getSettingsPath(), element: <GeneralSettings /> },
  { path: getSettingsPath(AppId.ZAV), element: <ZavSettings /> },
  { path: getSettingsPath(AppId.KIV), element: <KivSettings /> },
  { path: getSettingsPath(AppId.YOSK), element: <YoskSettings /> },
];

/** The rhythm app chooses its sounds in its settings. */
export const soundBankRoutes = (app: AppId): RouteObject[] =>
  app === AppId.KIV ? [] : [{ path: "soundbanks", element: <SoundBanks key={app} app={app} /> }];
