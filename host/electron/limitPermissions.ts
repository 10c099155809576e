import type { Session } from "electron";

const used = new Set([
  // The runtime asks for `midiSysex` even when the page only wants to hear a keyboard.
  "midi",
  "midiSysex",
  // The account server may be on this machine, or on the network of a school.
  "loopback-network",
  "local-network",
  "local-network-access",
]);

/** Left to itself, Electron grants every page everything: camera, microphone, location. */
export function limitPermissions(session: Session, pageUrl: string): void {
  // Not by `origin`, which Node knows only for the schemes of the web.
  const siteOf = (url: string) => url.split("/", 3).join("/");
  const isGranted = (permission: string, url: string) => used.has(permission) && siteOf(url) === siteOf(pageUrl);
  session.setPermissionCheckHandler((_page, permission, origin) => isGranted(permission, origin));
  session.setPermissionRequestHandler((_page, permission, answer, { requestingUrl }) =>
    answer(isGranted(permission, requestingUrl)),
  );
}
