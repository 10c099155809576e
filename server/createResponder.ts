import type { IncomingMessage } from "node:http";
import { createAPISite } from "./api/createAPISite";
import { appEndpoints, suiteEndpoints } from "./api/endpoints";
import { pageHeaders } from "./api/pageHeaders";
import { RefusedRequest } from "./http/readBody";
import { splitAddress, type Reply, type Site } from "./http/Site";
import { Turns } from "./http/Turns";
import { UploadRoom } from "./http/UploadRoom";
import { createInvitationSite } from "./programs/createInvitationSite";
import { apps, type Settings } from "./settings";
import { createSignInSite } from "./signIn/createSignInSite";
import { DatabaseAway, type Database } from "./storage/Database";

/** Answers for every host name of the suite, and never fails: a failure becomes a reply too. */
export function createResponder(settings: Settings, database: Database): Site {
  const shared = { settings, database, uploadRoom: new UploadRoom(), turns: new Turns() };
  const accounts = createAPISite({ ...shared, endpoints: suiteEndpoints, app: undefined });
  const sites = new Map<string, Site>([
    ...apps.map((app) => [hostName(settings.appDomains[app]), createInvitationSite(app, settings)] as const),
    [hostName(settings.signInHost), createSignInSite(settings, database)],
    [`api.${hostName(settings.baseDomain)}`, accounts],
  ]);
  for (const app of apps) {
    const site = createAPISite({ ...shared, endpoints: appEndpoints, app });
    sites.set(`api.${hostName(settings.appDomains[app])}`, site);
  }
  return (request) => findReply(sites, request, settings);
}

/** Without the port, which a proxy may change on the way. */
function hostName(address: string): string {
  return new URL(address.includes("://") ? address : `http://${address}`).hostname;
}

async function findReply(
  sites: ReadonlyMap<string, Site>,
  request: IncomingMessage,
  { webPageOrigins }: Settings,
): Promise<Reply> {
  const host = (request.headers.host ?? "").replace(/:\d+$/, "").toLowerCase();
  const site = sites.get(host);
  if (!site) return { status: 421, body: "This server does not serve that host name." };
  try {
    return await site(request);
  } catch (error) {
    // Without them, the suite's page could not tell this answer from a lost connection.
    const headers = pageHeaders(request, webPageOrigins);
    if (error instanceof RefusedRequest) return { status: error.status, headers, body: error.message };
    // Never the query, a body or the error's own fields: they hold tokens and what people have typed.
    const { path } = splitAddress(request);
    // A client that has gone away is no failure, and of a database that is away the log has heard.
    const isNews = !request.socket.destroyed && !(error instanceof DatabaseAway);
    if (isNews) console.error(`${request.method} ${host}${path}:`, (error as Error).stack);
    // A client takes this for a server that cannot answer now. A status of the backend might sign its user out.
    return { status: 503, headers, body: "The server cannot answer at the moment." };
  }
}
