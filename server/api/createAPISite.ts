import type { IncomingMessage } from "node:http";
import { findStanding } from "../accounts/tokens";
import { clientAddress } from "../http/clientAddress";
import { readBody } from "../http/readBody";
import { splitAddress, type Site } from "../http/Site";
import type { Turns } from "../http/Turns";
import type { UploadRoom } from "../http/UploadRoom";
import type { App, Settings } from "../settings";
import type { Database } from "../storage/Database";
import { APIStatus } from "../../protocol/APIStatus";
import { findEndpoint, type Answer, type Endpoints } from "./Endpoint";
import { findPicture } from "./findPicture";
import { pageHeaders } from "./pageHeaders";

const API_ROOT = "/v3/";

/** The first two make a device forget its user and all their progress, so they are only for what is certain. */
const refusals = {
  deleted: APIStatus.InvalidUser,
  "signed out": APIStatus.InvalidUserCredentials,
  unknown: APIStatus.Error,
};

/** A host of the backend: that of the accounts, or that of one app. */
interface Backend<Of extends App | undefined> {
  readonly endpoints: Endpoints<Of>;
  readonly app: Of;
  readonly settings: Settings;
  readonly database: Database;
  readonly uploadRoom: UploadRoom;
  readonly turns: Turns;
}

export function createAPISite<Of extends App | undefined>(backend: Backend<Of>): Site {
  return async (request) => {
    const headers = pageHeaders(request, backend.settings.webPageOrigins);
    if (request.method === "OPTIONS") return { status: 204, headers };
    const { path, query } = splitAddress(request);
    if (!path.startsWith(API_ROOT)) {
      const picture = await findPicture(backend.database, path);
      return { ...picture, headers: { ...headers, ...picture.headers } };
    }
    const answer = await answerCall(backend, request, path.slice(API_ROOT.length), parseQuery(query));
    return {
      status: 200,
      headers: { ...headers, "Content-Type": "application/json", "Cache-Control": "no-store" },
      body: JSON.stringify(answer),
    };
  };
}

/** Clients rely on the order of these checks, and nobody unknown gets as far as sending a body. */
async function answerCall<Of extends App | undefined>(
  { endpoints, app, settings, database, uploadRoom, turns }: Backend<Of>,
  request: IncomingMessage,
  path: string,
  query: ReadonlyMap<string, string>,
): Promise<Answer> {
  const key = query.get("api_key");
  if (!key) return { status: APIStatus.NoApiKey };
  if (key !== settings.apiKey) return { status: APIStatus.InvalidApiKey };

  const found = findEndpoint(endpoints, request.method ?? "", path);
  if (!found) return { status: APIStatus.InvalidEndpoint };

  const user = Number(query.get("user"));
  if (!Number.isSafeInteger(user) || user <= 0) return { status: APIStatus.UserNeeded };
  const authToken = query.get("authToken") ?? "";
  const standing = await findStanding(database, user, authToken);
  if (standing !== "signed in") return { status: refusals[standing] };

  return uploadRoom.hold(user, request, async () => {
    const body = await readBody(request, found.mostBytes);
    const address = clientAddress(request, settings);
    const call = { app, user, authToken, uids: found.uids, query, body, address, settings, database };
    return body ? turns.take(user, () => found.endpoint(call)) : found.endpoint(call);
  });
}

/** The suite's clients encode nothing: a "+" is a plus, and Base64 may end in "=". */
function parseQuery(query: string): ReadonlyMap<string, string> {
  return new Map(
    query.split("&").map((parameter) => {
      const [name = "", ...value] = parameter.split("=");
      return [name, value.join("=")];
    }),
  );
}
