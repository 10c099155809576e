import type { ServerResponse } from "node:http";
import { pipeline } from "node:stream/promises";
import type { Reply } from "./Site";

const PIECE_BYTES = 64 * 1024;

/**
 * Cuts off a client that takes nothing of its answer for `patienceMs`, and would keep it in memory for ever. Node's own
 * limit does not see that: it begins anew with every byte that the client sends.
 */
export async function sendReply(response: ServerResponse, reply: Reply, patienceMs: number): Promise<void> {
  const { status, headers, body = "" } = reply;
  const bytes = typeof body === "string" ? Buffer.from(body) : body;
  const patience = setTimeout(() => response.destroy(), patienceMs);
  function* takePieces() {
    for (let start = 0; start < bytes.length; start += PIECE_BYTES) {
      // The next piece is only asked for when the last one is on its way.
      patience.refresh();
      yield bytes.subarray(start, start + PIECE_BYTES);
    }
  }
  // Without it, a proxy that speaks HTTP/1.0 would take an answer that was cut off for a whole one.
  if (bytes.length > 0) response.setHeader("Content-Length", bytes.length);
  response.writeHead(status, { "X-Content-Type-Options": "nosniff", ...headers });
  // It fails when the client has gone, and then there is nobody left to tell.
  await pipeline(takePieces, response).catch(() => {});
  clearTimeout(patience);
}
