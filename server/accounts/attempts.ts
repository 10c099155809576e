import type { Database, Queries } from "../storage/Database";
import { changeDataOf } from "./changeDataOf";
import { spanOfFailures } from "./spanOfFailures";

/** Counted for each network by itself, so that a stranger's guesses cannot keep the owner of an account out. */
const FREE_FAILURES_FOR_ACCOUNT = 5;
/** For all accounts together: a whole school may sign in from one address. */
const FREE_FAILURES_FOR_NETWORK = 300;
const LONGEST_WAIT_MS = 60_000;

/** One try to get into an account: whose, and from where. */
interface Attempt {
  readonly user: number;
  readonly email: string;
  readonly network: string;
  /** Asked when the attempt has its turn. It may have waited for minutes, and what has failed since lies in no future. */
  readonly getNow: () => Date;
}

/** The last attempt of each network at each account that is still under way. */
const underWay = new Map<string, Promise<unknown>>();

/**
 * Runs `check` unless too many attempts have failed lately (a rate limit). Each counts as failed until `check` has
 * answered: of many guesses that arrive together, at this server process and others, all would otherwise pass before
 * the first has failed.
 */
export function makeAttempt(
  database: Database,
  attempt: Attempt,
  check: () => Promise<boolean>,
): Promise<"done" | "failed" | "too many failures"> {
  const { user, email, network, getNow } = attempt;
  // A class that signs in to one shared account takes turns, so that its attempts do not count against each other.
  return takeTurn(`${network} ${user}`, async () => {
    const now = getNow();
    await database.query("DELETE FROM sign_in_failures WHERE failed_at NOT BETWEEN $1 AND $2", spanOfFailures(now));
    const isAllowed = await changeDataOf(database, user, async (queries) => {
      if (await hasToWait(queries, attempt, now)) return false;
      await queries.query("INSERT INTO sign_in_failures VALUES ($1, $2, $3)", [network, email, now]);
      return true;
    });
    if (!isAllowed) return "too many failures";
    if (isAllowed === "deleted" || !(await check())) return "failed";
    // The failures before it were typing mistakes, and must not add up against the others at this address.
    await database.query("DELETE FROM sign_in_failures WHERE network = $1 AND email = $2", [network, email]);
    return "done";
  });
}

async function takeTurn<Result>(line: string, work: () => Promise<Result>): Promise<Result> {
  const turn = underWay.get(line)?.then(work, work) ?? work();
  underWay.set(line, turn);
  try {
    return await turn;
  } finally {
    if (underWay.get(line) === turn) underWay.delete(line);
  }
}

async function hasToWait(queries: Queries, { network, email }: Attempt, now: Date): Promise<boolean> {
  const [failures] = await queries.query<{
    ofNetwork: number;
    lastOfNetwork: Date;
    ofAccount: number;
    lastOfAccount: Date;
  }>(
    `SELECT count(*) AS "ofNetwork", max(failed_at) AS "lastOfNetwork",
       count(*) FILTER (WHERE email = $2) AS "ofAccount", max(failed_at) FILTER (WHERE email = $2) AS "lastOfAccount"
     FROM sign_in_failures WHERE network = $1`,
    [network, email],
  );
  const { ofNetwork, lastOfNetwork, ofAccount, lastOfAccount } = failures!;
  // The first try is always free, or one pupil's guesses at many accounts would keep the whole school out.
  if (ofAccount === 0) return false;
  const endMs = Math.max(
    endOfWaitMs(lastOfAccount, ofAccount - FREE_FAILURES_FOR_ACCOUNT),
    endOfWaitMs(lastOfNetwork, ofNetwork - FREE_FAILURES_FOR_NETWORK),
  );
  return now.getTime() < endMs;
}

/** A second after the last free failure, then twice as long after each further one (exponential backoff). */
function endOfWaitMs(lastFailure: Date, furtherFailures: number): number {
  if (furtherFailures < 0) return 0;
  return lastFailure.getTime() + Math.min(1000 * 2 ** furtherFailures, LONGEST_WAIT_MS);
}
