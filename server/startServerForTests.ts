import { once } from "node:events";
import { request, type Agent, type IncomingHttpHeaders, type IncomingMessage } from "node:http";
import type { AddressInfo } from "node:net";
import { text } from "node:stream/consumers";
import { readSettings, type Settings } from "./settings";
import { startServer } from "./startServer";
import type { Database } from "./storage/Database";

export interface TestRequest {
  readonly host?: string;
  readonly method?: string;
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string;
  readonly agent?: Agent;
}

interface TestReply {
  readonly status: number;
  readonly headers: IncomingHttpHeaders;
  readonly body: string;
}

/** A server on a free port, asked as browsers ask it: every host name leads to this machine. */
export async function startServerForTests(database: Database, settings: Partial<Settings> = {}) {
  const server = await startServer({ ...readSettings({ LORVAN_PORT: "0" }), ...settings }, database);
  const { port } = server.address() as AddressInfo;

  async function ask(path: string, { host = "suite.localhost", method, headers, body, agent }: TestRequest = {}) {
    const question = request({
      agent,
      port,
      path,
      method: method ?? (body === undefined ? "GET" : "POST"),
      headers: { ...headers, Host: `${host}:${port}` },
    });
    question.end(body);
    const [answer] = (await once(question, "response")) as [IncomingMessage];
    const reply: TestReply = { status: answer.statusCode ?? 0, headers: answer.headers, body: await text(answer) };
    return reply;
  }

  return { port, ask, close: () => server.close() };
}
