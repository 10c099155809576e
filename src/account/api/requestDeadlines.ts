import { SLOWEST_BYTES_PER_MS } from "../../../protocol/requests";

/** A server that takes a request and stays silent would otherwise hold up every sync after it, and the sign-out. */
const answerTimeoutMs = 30_000;

let cutOff = new AbortController();

/** When a request is to be given up. */
export class RequestDeadline {
  private readonly timeout = new AbortController();
  private latest?: AbortSignal;
  readonly signal = AbortSignal.any([cutOff.signal, this.timeout.signal]);

  constructor(sentBytes: number) {
    this.renew(sentBytes);
  }

  /** Leaves time, from now on, for so many bytes to arrive. */
  renew(numberOfBytes: number): void {
    const limit = AbortSignal.timeout(answerTimeoutMs + Math.ceil(numberOfBytes / SLOWEST_BYTES_PER_MS));
    limit.addEventListener("abort", () => {
      if (limit === this.latest) this.timeout.abort(limit.reason);
    });
    this.latest = limit;
  }
}

/**
 * For work that the user sits and waits for. When it takes longer than `patienceMs`, all requests fail until it has
 * ended, those under way and those that follow: their own time limits would add up to minutes.
 */
export async function withPatience<Result>(patienceMs: number, work: () => Promise<Result>): Promise<Result> {
  const deadline = AbortSignal.timeout(patienceMs);
  const giveUp = () => cutOff.abort();
  deadline.addEventListener("abort", giveUp);
  try {
    return await work();
  } finally {
    deadline.removeEventListener("abort", giveUp);
    if (deadline.aborted) cutOff = new AbortController();
  }
}
