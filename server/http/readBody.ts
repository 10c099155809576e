import type { IncomingMessage } from "node:http";

/** A request that is turned away before anybody looks at what it asks for. */
export class RefusedRequest extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message);
  }
}

export async function readBody(request: IncomingMessage, limit: number): Promise<string> {
  const pieces: Buffer[] = [];
  let length = 0;
  // The connection stays open after a refusal, or the client would see a broken one in place of the reason.
  for await (const piece of request.iterator({ destroyOnReturn: false }) as AsyncIterable<Buffer>) {
    length += piece.length;
    if (length > limit) break;
    pieces.push(piece);
  }
  if (length <= limit) return Buffer.concat(pieces).toString();
  // The rest would stand in the way of the next request on that connection.
  request.resume();
  throw new RefusedRequest(413, "The request is too large.");
}
