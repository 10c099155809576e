import type { AppId } from "../../core/AppId";
import { encodeBase64 } from "../../core/utils/base64";
import { API_KEY, apiScheme, appDomains, BASE_DOMAIN, buildVersion, debugLogging } from "../../core/build";
import { DataStore } from "../../core/stores/DataStore";
import { Log } from "../../core/errors/Log";
import { browserNameAndVersion, osName, osVersion } from "../../core/platform";
import type { User } from "../../core/stores/User";
import { APIStatus } from "../../../protocol/APIStatus";
import { LARGEST_REQUEST_BYTES } from "../../../protocol/requests";
import { fetch } from "../../core/utils/requests";
import type { APIAnswer } from "./APIAnswer";
import { logout } from "../logout";
import { RequestDeadline } from "./requestDeadlines";

const API_VERSION = 3;

/** Each piece becomes one segment of the address, whatever it holds: uids come from other people's programs. */
type RequestPath = readonly (string | number)[];

interface Sender {
  readonly user?: User;
  /** Each app has an address of its own. Without one the request is about the whole account. */
  readonly app?: AppId;
}

interface RequestOptions {
  /** Sent in the order in which they stand, and as they are: the server decodes no percent signs. */
  readonly parameters?: Readonly<Record<string, string | number>>;
  readonly method?: "GET" | "POST" | "DELETE";
  readonly body?: string;
}

/**
 * Asks the account server. Fails when no answer comes in time; what an answer with another status than success means is
 * up to the caller, who also decides whether to try again.
 */
export async function callBackend<Data = unknown>(
  path: RequestPath,
  { user, app }: Sender,
  { parameters, method = "GET", body = "" }: RequestOptions = {},
): Promise<APIAnswer<Data>> {
  // The server's own refusal would come after megabytes, and that of a proxy looks like a lost connection.
  if (new Blob([body]).size > LARGEST_REQUEST_BYTES) {
    return { status: APIStatus.InvalidInputData } as APIAnswer<Data>;
  }
  // Without the query, which holds the user's token.
  if (debugLogging) Log.D(`Executing request: ${method} ${path.join("/")}`);
  const address = getRequestAddress(path, { user, app }, parameters);
  const deadline = new RequestDeadline(body.length);
  const response = await fetch(address, { method, body: body || undefined, signal: deadline.signal });
  deadline.renew(Number(response.headers.get("Content-Length")));
  const answer = (await response.json()) as APIAnswer<Data>;
  if (debugLogging) Log.D(`Request answer received: ${answer.status}`);

  if (user && (answer.status === APIStatus.InvalidUser || answer.status === APIStatus.InvalidUserCredentials)) {
    // Later, so that the caller deals with the answer first.
    setTimeout(() => void logoutIfStill(user), 0);
  }
  return answer;
}

function getRequestAddress(path: RequestPath, { user, app }: Sender, parameters: RequestOptions["parameters"]): string {
  const device = {
    "Device-Name": browserNameAndVersion,
    Os: osName,
    "Os-Version": osVersion,
    "App-Version": buildVersion,
  };
  const query = Object.entries({
    api_key: API_KEY,
    ...(user && { user: user.uid, authToken: user.authToken }),
    ...parameters,
    headers: encodeBase64(JSON.stringify(device)),
  });
  const domain = app ? appDomains[app] : BASE_DOMAIN;
  const segments = path.map(encodeSegment).join("/");
  return `${apiScheme}://api.${domain}/v${API_VERSION}/${segments}?${query.map((entry) => entry.join("=")).join("&")}`;
}

function encodeSegment(segment: string | number): string {
  const text = String(segment);
  // These three would leave their place in the path, and no encoding keeps them there.
  if (text === "" || text === "." || text === "..") throw new Error("Illegal argument exception");
  return encodeURIComponent(text);
}

/** An old request may be refused after somebody else has signed in. */
async function logoutIfStill(refused: User): Promise<void> {
  if (DataStore.getState().user.authToken === refused.authToken) await logout();
}
