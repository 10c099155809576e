import { once } from "node:events";
import http, { type IncomingMessage } from "node:http";
import https from "node:https";
import { text } from "node:stream/consumers";
import { APIStatus } from "../protocol/APIStatus";
import { isOnThisMachine, type ServerAddresses } from "../protocol/serverAddresses";

const reasons: Readonly<Record<string, string>> = {
  ENOTFOUND: "has no address",
  EAI_AGAIN: "cannot be looked up",
  ECONNREFUSED: "refuses the connection",
  ABORT_ERR: "does not answer",
};

/** Node has its own list of authorities. The window goes by that of the system, to which a family may have added one. */
const unknownAuthority = [
  "UNABLE_TO_GET_ISSUER_CERT_LOCALLY",
  "UNABLE_TO_VERIFY_LEAF_SIGNATURE",
  "SELF_SIGNED_CERT_IN_CHAIN",
  "DEPTH_ZERO_SELF_SIGNED_CERT",
];

/** Asks the account server, and gives a sentence on what is wrong; nothing when it answers as it should. */
export async function findServerFault(server: ServerAddresses, timeoutMs: number): Promise<string | undefined> {
  const address = new URL(`${server.apiScheme}://api.${server.baseDomain}/v3/user/data`);
  const { host, hostname } = address;
  const question = (server.apiScheme === "https" ? https : http).get(address, {
    // Browsers know where such names lead, but not every system does.
    hostname: isOnThisMachine(hostname) ? "127.0.0.1" : hostname,
    headers: { Host: host },
    signal: AbortSignal.timeout(timeoutMs),
  });
  try {
    const [answer] = (await once(question, "response")) as [IncomingMessage];
    // Refused for want of a key, in words that no other program at this address would find.
    if ((await text(answer)) === JSON.stringify({ status: APIStatus.NoApiKey })) return undefined;
    if (answer.statusCode === 421) return `The server at ${host} was started with another LORVAN_SERVER.`;
    return `No account server answers at ${host} (status ${answer.statusCode}).`;
  } catch (error) {
    const { code = "", message } = error as NodeJS.ErrnoException;
    if (unknownAuthority.includes(code)) {
      return `The certificate of ${host} is from no public authority, so this computer has to be told to trust it.`;
    }
    return `The server ${host} ${reasons[code] ?? `cannot be reached (${code || message})`}.`;
  }
}
