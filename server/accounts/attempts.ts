import { networkOf } from "../http/clientAddress";
import type { Database } from "../storage/Database";

/** Each failure is forgotten this long after it happened, whatever has followed it. */
const FORGOTTEN_AFTER_MS = 15 * 60_000;
/** Counted for each network by itself, so that a stranger's guesses cannot keep the owner of an account out. */
const FREE_FAILURES_FOR_ACCOUNT = 5;
/** For all accounts together: a whole school may sign in from one address. */
const FREE_FAILURES_FOR_NETWORK = 300;
const LONGEST_WAIT_MS = 60_000;

/** Who tries to get into which account, and when. */
interface Attempt {
  readonly email: string;
  readonly address: string;
  readonly now: Date;
}

/** The last attempt of each network that is still under way. */
const underWay = new Map<string, Promise<unknown>>();

/**
 * Runs `check`, which gives a user or fails by giving none, unless too many attempts have failed lately. The attempts
 * of one network take turns: of many guesses that arrive together, all would otherwise pass before the first has failed.
 */
export async function makeAttempt(
  database: Database,
  { email, address, now }: Attempt,
  check: () => Promise<number | undefined>,
): Promise<number | "failed" | "too many failures"> {
  const network = networkOf(address);
  return takeTurn(network, async () => {
    if (await hasToWait(database, network, email, now)) return "too many failures";
    const user = await check();
    if (user === undefined) {
      await database.query("INSERT INTO sign_in_failures VALUES ($1, $2, $3)", [network, email, now]);
      return "failed";
    }
    // They were typing mistakes, and must not add up against the others at this address.
    await database.query("DELETE FROM sign_in_failures WHERE network = $1 AND email = $2", [network, email]);
    return user;
  });
}

async function takeTurn<Result>(network: string, work: () => Promise<Result>): Promise<Result> {
  const turn = underWay.get(network)?.then(work, work) ?? work();
  underWay.set(network, turn);
  try {
    return await turn;
  } finally {
    if (underWay.get(network) === turn) underWay.delete(network);
  }
}

async function hasToWait(database: Database, network: string, email: string, now: Date): Promise<boolean> {
  const forgotten = new Date(now.getTime() - FORGOTTEN_AFTER_MS);
  await database.query("DELETE FROM sign_in_failures WHERE failed_at < $1", [forgotten]);
  const ofNetwork = await database.query<{ email: string; time: Date }>(
    "SELECT email, failed_at AS time FROM sign_in_failures WHERE network = $1 ORDER BY failed_at DESC",
    [network],
  );
  const ofAccount = ofNetwork.filter((failure) => failure.email === email);
  const endMs = Math.max(
    endOfWaitMs(ofAccount, FREE_FAILURES_FOR_ACCOUNT),
    endOfWaitMs(ofNetwork, FREE_FAILURES_FOR_NETWORK),
  );
  return now.getTime() < endMs;
}

/** A second after the last free failure, then twice as long after each further one. The newest stands first. */
function endOfWaitMs(failures: readonly { time: Date }[], freeFailures: number): number {
  if (failures.length < freeFailures) return 0;
  return failures[0]!.time.getTime() + Math.min(1000 * 2 ** (failures.length - freeFailures), LONGEST_WAIT_MS);
}
