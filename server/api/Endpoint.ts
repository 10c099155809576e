import type { App, Settings } from "../settings";
import type { Database } from "../storage/Database";
import type { APIStatus } from "../../protocol/APIStatus";
import { LARGEST_REQUEST_BYTES } from "../../protocol/requests";
import { isUid } from "./input";

/** Room for an avatar, which is the largest of what most endpoints take. */
const LARGEST_USUAL_REQUEST_BYTES = 4 * 1024 * 1024;

/** A request whose user is known. */
export interface Call<Of extends App | undefined> {
  /** The app whose host was asked; none at the host of the accounts. */
  readonly app: Of;
  readonly user: number;
  readonly authToken: string;
  /** What stands in the path at each "<uid>", in order. */
  readonly uids: readonly string[];
  readonly query: ReadonlyMap<string, string>;
  readonly body: string;
  /** Where the request comes from. */
  readonly address: string;
  readonly settings: Settings;
  readonly database: Database;
}

export interface Answer {
  readonly status: APIStatus;
  readonly data?: unknown;
}

export type Endpoint<Of extends App | undefined> = (call: Call<Of>) => Promise<Answer>;

/**
 * Takes whole programs, their pictures or the cloud's slots. Reading so much holds up everybody else for a moment, so
 * other endpoints are not for it.
 */
export interface LargeEndpoint<Of extends App | undefined> {
  readonly forLargeRequests: Endpoint<Of>;
}

/** By method and path, such as "GET user/data"; "<uid>" stands for any uid. The first that fits answers. */
export type Endpoints<Of extends App | undefined> = Readonly<Record<string, Endpoint<Of> | LargeEndpoint<Of>>>;

export function findEndpoint<Of extends App | undefined>(endpoints: Endpoints<Of>, method: string, path: string) {
  const asked = `${method} ${path}`.split("/");
  for (const [pattern, entry] of Object.entries(endpoints)) {
    const parts = pattern.split("/");
    const fits = parts.every((part, place) => (part === "<uid>" ? isUid(asked[place]) : part === asked[place]));
    if (fits && parts.length === asked.length) {
      const uids = asked.filter((_, place) => parts[place] === "<uid>");
      return typeof entry === "function"
        ? { endpoint: entry, uids, mostBytes: LARGEST_USUAL_REQUEST_BYTES }
        : { endpoint: entry.forLargeRequests, uids, mostBytes: LARGEST_REQUEST_BYTES };
    }
  }
  return undefined;
}
