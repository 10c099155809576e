/** A server that takes a request and stays silent would otherwise hold up every sync after it, and the sign-out. */
const answerTimeoutMs = 30_000;
/** A picture may be on its way for minutes. This is the pace of a poor mobile connection. */
const slowestBytesPerMs = 10;

let cutOff = new AbortController();

/** Fires when a request with this body is to be given up. */
export function createRequestSignal(body: string): AbortSignal {
  const timeoutMs = answerTimeoutMs + Math.ceil(body.length / slowestBytesPerMs);
  return AbortSignal.any([cutOff.signal, AbortSignal.timeout(timeoutMs)]);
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
