import type { IncomingMessage } from "node:http";

export interface Reply {
  readonly status: number;
  readonly headers?: Readonly<Record<string, string>>;
  readonly body?: string | Uint8Array;
}

/** Answers the requests to one host name. */
export type Site = (request: IncomingMessage) => Promise<Reply>;

/** Path and query as they were sent: the suite's clients encode nothing in a query, so each site decodes its own. */
export function splitAddress(request: IncomingMessage): { path: string; query: string } {
  const address = request.url ?? "/";
  const mark = address.indexOf("?");
  return mark < 0 ? { path: address, query: "" } : { path: address.slice(0, mark), query: address.slice(mark + 1) };
}
