import type { App, Settings } from "../settings";
import type { Database } from "../storage/Database";
import type { APIStatus } from "../../protocol/APIStatus";
import { isUid } from "./input";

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

/** By method and path, such as "GET user/data"; "<uid>" stands for any uid. The first that fits answers. */
export type Endpoints<Of extends App | undefined> = Readonly<Record<string, Endpoint<Of>>>;

export function findEndpoint<Of extends App | undefined>(endpoints: Endpoints<Of>, method: string, path: string) {
  const asked = `${method} ${path}`.split("/");
  for (const [pattern, endpoint] of Object.entries(endpoints)) {
    const parts = pattern.split("/");
    const fits = parts.every((part, place) => (part === "<uid>" ? isUid(asked[place]) : part === asked[place]));
    if (fits && parts.length === asked.length) {
      return { endpoint, uids: asked.filter((_, place) => parts[place] === "<uid>") };
    }
  }
  return undefined;
}
