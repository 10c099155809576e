import Bowser from "bowser";
import { isOnThisMachine } from "../../protocol/serverAddresses";
import { signInHost } from "./build";

/** In Node there is no user agent; nothing is known about the platform then. */
const parser = Bowser.getParser(globalThis.navigator?.userAgent || "unknown");

export const isMacOS = parser.getOSName(true) === "macos";
export const osName = parser.getOSName();
export const osVersion = parser.getOSVersion() ?? "";
export const browserNameAndVersion = `${parser.getBrowserName()} ${parser.getBrowserVersion() ?? ""}`.trim();

/** The desktop host serves the page under this name; elsewhere it is a page like any other, in somebody's browser. */
export const isInDesktopHost = globalThis.location?.hostname === "lorvan";

/**
 * The first versions with everything that the suite uses: `URL.canParse`, `AbortSignal.any` and colours that are derived
 * from others came last. Some older ones can read its script, but would fail in the middle of something.
 */
const oldestBrowsers = {
  chrome: ">=120",
  edge: ">=120",
  electron: ">=28",
  firefox: ">=128",
  opera: ">=106",
  safari: ">=17.4",
};

export const BrowserSupport = {
  isPlatformDesktop(): boolean {
    return parser.getPlatformType(true) === "desktop" || parser.getOSName() === "Chrome OS";
  },

  /** False when the browser is known to be too old. Those of other names count their versions differently, and may try. */
  isBrowserSupported(): boolean {
    return parser.satisfies(oldestBrowsers) ?? true;
  },
};

/** False only when the machine knows that it has no network, and the account server is on another machine. */
export function isOnline(): boolean {
  return globalThis.navigator?.onLine !== false || isOnThisMachine(new URL(signInHost).hostname);
}
