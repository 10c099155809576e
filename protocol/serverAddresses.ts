/** The name of the server that a suite brings along. Browsers lead every name under "localhost" to their own machine. */
const OWN_NAME = "suite.localhost";

export const USUAL_PORT = 17440;

/** One server answers under all these names, and tells the suite and its apps apart by them. */
export interface ServerAddresses {
  /** How clients reach the server. It speaks plain HTTP itself, so "https" means that a proxy stands in front of it. */
  readonly apiScheme: string;
  /** Accounts are served at "api." and this domain. */
  readonly baseDomain: string;
  /** Invitations to an app's programs lead to its domain, and its data is served at "api." and that domain. */
  readonly appDomains: Readonly<Record<"zav" | "yosk" | "kiv", string>>;
  /** The origin of the sign-in page. */
  readonly signInHost: string;
  /** False for the server that a suite brings along, whatever its port. */
  readonly isShared: boolean;
}

/**
 * All addresses that follow from the setting LORVAN_SERVER; without it, those of the suite's own server at `ownPort`.
 * Throws a sentence for the user when the window could not work with the setting.
 */
export function getServerAddresses(
  setting: string | undefined,
  ownPort: number | string = USUAL_PORT,
): ServerAddresses {
  const { protocol, host, hostname, origin } = setting?.trim() ? readAddress(setting.trim()) : getOwnAddress(ownPort);
  const isShared = hostname !== OWN_NAME;
  const parent = isShared ? host : host.replace(OWN_NAME, "localhost");
  return {
    apiScheme: protocol.replace(":", ""),
    baseDomain: host,
    appDomains: { zav: `zavelin.${parent}`, yosk: `yoskel.${parent}`, kiv: `kivrel.${parent}` },
    signInHost: origin,
    isShared,
  };
}

export function isOnThisMachine(hostname: string): boolean {
  return hostname === "localhost" || hostname.endsWith(".localhost");
}

function getOwnAddress(port: number | string): URL {
  const address = `http://${OWN_NAME}:${port}`;
  if (!URL.canParse(address)) throw new Error("LORVAN_PORT has to be a whole number from 0 to 65535.");
  return new URL(address);
}

function readAddress(setting: string): URL {
  // The setting is never repeated: it may hold a password.
  const refuse = (rule: string) => new Error(`LORVAN_SERVER ${rule}, as in https://music.example.org`);
  if (!/^https?:\/\//i.test(setting) || !URL.canParse(setting)) throw refuse("has to be a web address");
  const address = new URL(setting);
  const { href, origin, hostname, protocol } = address;
  if (href !== `${origin}/`) throw refuse("may hold nothing but the server's name and perhaps a port");
  // No "api." can be put before an IP address, and a content policy takes no other characters.
  if (/^[\d.]+$/.test(hostname) || !/^[a-z\d-]+(\.[a-z\d-]+)*$/.test(hostname)) {
    throw refuse("needs a host name of letters, digits and hyphens, not an IP address");
  }
  if (protocol === "http:" && !isOnThisMachine(hostname)) {
    throw refuse("cannot be plain http, which the window refuses: it has to begin with https");
  }
  return address;
}
