import { once } from "node:events";
import { createServer, type Server } from "node:http";
import { LARGEST_REQUEST_BYTES, SLOWEST_BYTES_PER_MS } from "../protocol/requests";
import { createResponder } from "./createResponder";
import { sendReply } from "./http/sendReply";
import type { Settings } from "./settings";
import type { Database } from "./storage/Database";

/**
 * How long a client may take nothing of its answer. The system itself holds some megabytes of it, so what a slow client
 * reads shows only now and then.
 */
const PATIENCE_MS = 75_000;
/** Longer than proxies keep a connection for their next request: that is lost when the connection is closed just then. */
const IDLE_CONNECTION_MS = 180_000;

/** Serves every host name of the suite on one port, and resolves once it listens. */
export async function startServer(settings: Settings, database: Database, patienceMs = PATIENCE_MS): Promise<Server> {
  const { address, port } = settings;
  const respond = createResponder(settings, database);
  const server = createServer((request, response) => {
    void respond(request).then((reply) => sendReply(response, reply, patienceMs));
  });
  server.keepAliveTimeout = IDLE_CONNECTION_MS;
  // Node's own five minutes would cut off every large program from a slow line.
  server.requestTimeout = LARGEST_REQUEST_BYTES / SLOWEST_BYTES_PER_MS;
  server.listen(port, address);
  await once(server, "listening").catch(({ code }: NodeJS.ErrnoException) => {
    throw new Error(
      // Windows refuses ports that it has reserved, and others the low ones.
      code === "EADDRINUSE" || code === "EACCES"
        ? `Port ${port} is taken or reserved: end the program that uses it, or set LORVAN_PORT to another one.`
        : `The account server cannot listen at ${address}, port ${port} (${code}).`,
    );
  });
  return server;
}
