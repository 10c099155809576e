import { once } from "node:events";
import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";
import { createResponder } from "./createResponder";
import type { Site } from "./http/Site";
import type { Settings } from "./settings";
import type { Database } from "./storage/Database";

/** Serves every host name of the suite on one port, and resolves once it listens. */
export async function startServer(settings: Settings, database: Database): Promise<Server> {
  const { address, port } = settings;
  const respond = createResponder(settings, database);
  const server = createServer((request, response) => void answer(respond, request, response));
  server.listen(port, address);
  await once(server, "listening").catch(({ code }: NodeJS.ErrnoException) => {
    throw new Error(
      code === "EADDRINUSE"
        ? `Port ${port} is taken: end the program that uses it, or set LORVAN_PORT to another one.`
        : `The account server cannot listen at ${address}, port ${port} (${code}).`,
    );
  });
  return server;
}

async function answer(respond: Site, request: IncomingMessage, response: ServerResponse) {
  const { status, headers, body } = await respond(request);
  response.writeHead(status, { "X-Content-Type-Options": "nosniff", ...headers }).end(body);
}
