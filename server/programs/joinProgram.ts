import { changeDataOf } from "../accounts/changeDataOf";
import { spanOfFailures } from "../accounts/spanOfFailures";
import { networkOf } from "../http/clientAddress";
import type { App } from "../settings";
import type { Database, Queries } from "../storage/Database";
import { addMember } from "./members";
import { findMembership, type ProgramOfUser } from "./Membership";
import { isListFull } from "./programList";
import { readShareCode } from "./shareCodes";

const MOST_MEMBERS = 5000;
/** Only time clears a failure. If joining a program did, a guesser would join one of their own in between. */
export const MOST_FAILURES_OF_USER = 10;
/** Accounts cost nothing, so their network is counted too. Thousands are few among all codes that there can be. */
export const MOST_FAILURES_OF_NETWORK = 3000;

/** One try to join a program with a typed code. */
interface JoinAttempt {
  readonly user: number;
  readonly app: App;
  readonly typedCode: string;
  readonly address: string;
  /** Asked when the attempt has its turn: what has failed while it waited lies in no future. */
  readonly getNow: () => Date;
}

/** After too many unknown codes even the right one is refused for a while, or the refusal would hide nothing. */
export function joinProgram(database: Database, { user, app, typedCode, address, getNow }: JoinAttempt) {
  const network = networkOf(address);
  return changeDataOf(database, user, async (queries) => {
    const now = getNow();
    if (await hasFailedTooOften(queries, user, network, now)) return "too many failures";
    const code = readShareCode(typedCode);
    // What cannot be a code is no guess at one.
    if (!code) return "not found";
    const [found] = await queries.query<{ program: string }>(
      "SELECT program_uid AS program FROM programs WHERE app = $1 AND share_code = $2 FOR UPDATE",
      [app, code],
    );
    if (found) return admit(queries, { app, program: found.program, user });
    await queries.query("INSERT INTO join_failures VALUES ($1, $2, $3)", [user, network, now]);
    return "not found";
  });
}

/** What a device knows of a program that it holds, and that is not in its user's list. */
interface LostMembership extends JoinAttempt {
  readonly program: string;
  readonly creator: number;
  /** The `memberSince` that the list last told; 0: none. */
  readonly memberSince: number;
}

/**
 * Makes a user a member again whose membership is newer than the backup that this server was restored from. Nobody comes
 * back in this way who has left or was removed since they joined, and nobody comes in who does not know the code. "Not
 * yet" is the answer when the program itself is newer than the backup: its creator's device will send it.
 */
export function rejoinProgram(database: Database, membership: LostMembership) {
  const { creator, memberSince, typedCode, address, getNow, ...key } = membership;
  const network = networkOf(address);
  return changeDataOf(database, key.user, async (queries) => {
    const place = [key.app, key.program];
    const [claim] = await queries.query<{ creator: number | null }>(
      "SELECT creator FROM program_uids WHERE app = $1 AND program_uid = $2",
      place,
    );
    // Somebody else may have taken the uid meanwhile, to lure the members.
    if (!claim || (claim.creator !== null && claim.creator !== creator)) return "not yet";
    const now = getNow();
    if (await hasFailedTooOften(queries, key.user, network, now)) return "not yet";
    const [program] = await queries.query<{ codes: string[] }>(
      `SELECT ARRAY[share_code, former_code] AS codes FROM programs WHERE app = $1 AND program_uid = $2 FOR UPDATE`,
      place,
    );
    if (!program) return "not found";
    if (!program.codes.includes(readShareCode(typedCode) ?? "")) {
      await queries.query("INSERT INTO join_failures VALUES ($1, $2, $3)", [key.user, network, now]);
      return "not found";
    }
    const [left] = await queries.query(
      "SELECT 1 FROM former_members WHERE app = $1 AND program_uid = $2 AND user_uid = $3 AND left_at >= $4",
      [...place, key.user, memberSince],
    );
    return left ? "not found" : admit(queries, key);
  });
}

async function admit(queries: Queries, key: ProgramOfUser) {
  if (await findMembership(queries, key)) return "already a member";
  const [program] = await queries.query<{ members: number }>(
    "SELECT count(*) AS members FROM program_members WHERE app = $1 AND program_uid = $2",
    [key.app, key.program],
  );
  if (program!.members >= MOST_MEMBERS || (await isListFull(queries, key.user, key.app))) return "full";
  await addMember(queries, key);
  return "done";
}

async function hasFailedTooOften(queries: Queries, user: number, network: string, now: Date): Promise<boolean> {
  const span = spanOfFailures(now);
  // Rows that another transaction is clearing away are not waited for.
  await queries.query(
    `DELETE FROM join_failures
     WHERE ctid = ANY (
       ARRAY(SELECT ctid FROM join_failures WHERE failed_at NOT BETWEEN $1 AND $2 FOR UPDATE SKIP LOCKED)
     )`,
    span,
  );
  const [failures] = await queries.query<{ ofUser: number; ofNetwork: number }>(
    `SELECT count(*) FILTER (WHERE user_uid = $1) AS "ofUser", count(*) FILTER (WHERE network = $2) AS "ofNetwork"
     FROM join_failures WHERE (user_uid = $1 OR network = $2) AND failed_at BETWEEN $3 AND $4`,
    [user, network, ...span],
  );
  const { ofUser, ofNetwork } = failures!;
  // The first code is always looked up, or one pupil's guesses would keep the whole school from joining.
  return ofUser >= (ofNetwork < MOST_FAILURES_OF_NETWORK ? MOST_FAILURES_OF_USER : 1);
}
