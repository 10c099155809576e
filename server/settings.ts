import { homedir } from "node:os";
import { join } from "node:path";
import { getServerAddresses, USUAL_PORT, type ServerAddresses } from "../protocol/serverAddresses";

/** The three apps, as records and settings name them. */
export const apps = ["zav", "yosk", "kiv"] as const;
export type App = (typeof apps)[number];

/**
 * Every value works as it stands for a suite on this machine. The key and the shift are the ones that the page was built
 * with: VITE_API_KEY there is LORVAN_API_KEY here.
 */
export interface Settings extends ServerAddresses {
  /** Where the server listens. Behind a proxy that is not where its clients find it. */
  readonly address: string;
  readonly port: number;
  readonly apiKey: string;
  /** By how much the sign-in page raises each character of its answer. */
  readonly signInShift: number;
  /** Where the suite is served as a web page. Only these and the desktop program may receive a sign-in. */
  readonly webPageOrigins: readonly string[];
  /** A PostgreSQL server to keep everything on; without one a folder of this machine is the store. */
  readonly databaseUrl: string | undefined;
  readonly dataFolder: string;
}

export function readSettings(variables: NodeJS.ProcessEnv): Settings {
  const port = readNumber(variables, "LORVAN_PORT", USUAL_PORT, 65535);
  return {
    address: variables["LORVAN_ADDRESS"] ?? "127.0.0.1",
    port,
    ...getServerAddresses(variables["LORVAN_SERVER"], port),
    apiKey: variables["LORVAN_API_KEY"] ?? "53v7ida87alvkr0zeir0nhgsi0mrns1z",
    signInShift: readNumber(variables, "LORVAN_SIGN_IN_SHIFT", 3, 1000),
    webPageOrigins: (variables["LORVAN_WEB_PAGES"] ?? "").split(",").filter(Boolean).map(readOrigin),
    databaseUrl: variables["DATABASE_URL"],
    dataFolder: join(variables["LORVAN_DATA_FOLDER"] ?? join(usualPlace(variables), "Lorvan"), "accounts"),
  };
}

function readNumber(variables: NodeJS.ProcessEnv, name: string, otherwise: number, highest: number): number {
  const number = Number(variables[name] ?? otherwise);
  if (Number.isInteger(number) && number >= 0 && number <= highest) return number;
  throw new Error(`${name} has to be a whole number from 0 to ${highest}.`);
}

function readOrigin(address: string): string {
  if (!URL.canParse(address)) throw new Error(`LORVAN_WEB_PAGES holds "${address}", which is no web address.`);
  return new URL(address).origin;
}

/** The folder in which the programs of this system keep the data of their user. */
function usualPlace(variables: NodeJS.ProcessEnv): string {
  switch (process.platform) {
    case "win32":
      return variables["LOCALAPPDATA"] ?? join(homedir(), "AppData", "Local");
    case "darwin":
      return join(homedir(), "Library", "Application Support");
    default:
      return variables["XDG_CONFIG_HOME"] ?? join(homedir(), ".config");
  }
}
