import type { IncomingMessage } from "node:http";
import { LARGEST_REQUEST_BYTES } from "../../protocol/requests";
import { RefusedRequest } from "./readBody";

const ROOM_BYTES = 16 * LARGEST_REQUEST_BYTES;

/** The memory for what users are sending. Each request has its share of it until it has been dealt with. */
export class UploadRoom {
  private freeBytes = ROOM_BYTES;
  private readonly heldBytes = new Map<number, number>();

  /** Runs `work`, which reads the request, or refuses it in a way that has its client try again later. */
  async hold<Result>(user: number, request: IncomingMessage, work: () => Promise<Result>): Promise<Result> {
    const bytes = getLength(request);
    const held = this.heldBytes.get(user) ?? 0;
    // Nobody may hold more than they leave free: however many take what they can, there is room for the next.
    if (bytes > 0 && held + bytes > this.freeBytes - bytes) {
      throw new RefusedRequest(503, "The server is receiving too much at the moment.");
    }
    this.take(user, bytes);
    try {
      return await work();
    } finally {
      this.take(user, -bytes);
    }
  }

  private take(user: number, bytes: number): void {
    this.heldBytes.set(user, (this.heldBytes.get(user) ?? 0) + bytes);
    this.freeBytes -= bytes;
  }
}

/** As announced, so that a slow upload that has begun is not refused on its way. */
function getLength({ headers }: IncomingMessage): number {
  const announced = headers["transfer-encoding"] ? Infinity : Number(headers["content-length"] ?? 0);
  return Math.min(announced, LARGEST_REQUEST_BYTES);
}
