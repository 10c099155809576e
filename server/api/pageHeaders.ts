import type { IncomingMessage } from "node:http";

/** The desktop program's page, in its own window and in that of a browser. */
const desktopOrigins = ["lorvan://lorvan", "https://lorvan"];

/** Lets the suite's page, and no other page in the user's browser, read what this server answers. */
export function pageHeaders(request: IncomingMessage, webPageOrigins: readonly string[]): Record<string, string> {
  const { origin } = request.headers;
  if (!origin || ![...desktopOrigins, ...webPageOrigins].includes(origin)) return { Vary: "Origin" };
  return {
    Vary: "Origin",
    "Access-Control-Allow-Origin": origin,
    "Access-Control-Allow-Methods": "GET, POST, DELETE",
    "Access-Control-Allow-Headers": "Content-Type",
    // Some browsers ask this of every server on the user's own machine.
    "Access-Control-Allow-Private-Network": "true",
    "Access-Control-Max-Age": "7200",
  };
}
