import Bowser from "bowser";

/** In Node there is no user agent; nothing is known about the platform then. */
const parser = Bowser.getParser(globalThis.navigator?.userAgent || "unknown");

export const isMacOS = parser.getOSName(true) === "macos";
export const osName = parser.getOSName();
export const osVersion = parser.getOSVersion() ?? "";
export const browserNameAndVersion = `${parser.getBrowserName()} ${parser.getBrowserVersion() ?? ""}`.trim();

/** The desktop host serves the page under this name; elsewhere it is a page like any other, in somebody's browser. */
export const isInDesktopHost = globalThis.location?.hostname === "lorvan";

export const BrowserSupport = {
  isPlatformDesktop(): boolean {
    return parser.getPlatformType(true) === "desktop" || parser.getOSName() === "Chrome OS";
  },
};

/** False only when the machine knows that it has no network. */
export function isOnline(): boolean {
  return globalThis.navigator?.onLine !== false;
}
