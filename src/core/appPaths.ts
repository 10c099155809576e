import { AppConfig } from "./AppConfig";
import { allApps, type AppId } from "./AppId";
import { imagesBase, routeRoot, staticBase } from "./build";

/** The route of an app, or of the suite, and of what lies below it. */
export function getPath(app: AppId | undefined, sub = ""): string {
  return routeRoot + [app && AppConfig[app].urlId, sub].filter(Boolean).join("/");
}

/** The app that a route lies in. Its settings do too, although their path only ends with its name. */
export function getCurrentAppFromPathname<Default extends AppId | undefined>(
  pathname: string,
  otherwise: Default,
): AppId | Default {
  const isInside = (app: AppId) => pathname.startsWith(getPath(app)) || pathname.endsWith(AppConfig[app].urlId);
  return allApps.find(isInside) ?? otherwise;
}

export const getResourceUrl = (path: string): string => staticBase + path;

/** Pictures of one app lie in the folder that its `AppId` names. */
export const getImageUrl = (path: string, folder?: string): string =>
  imagesBase + (folder ? `${folder}/${path}` : path);
