import { changeDataOf } from "../accounts/changeDataOf";
import type { App } from "../settings";
import type { Database, Queries } from "../storage/Database";
import type { Outline } from "./Outline";

/** A user and a program that they may or may not have. */
export interface ProgramOfUser {
  readonly app: App;
  readonly program: string;
  readonly user: number;
}

/** A user's place in a program. Its creator has one too. */
export interface Membership extends ProgramOfUser {
  readonly isCreator: boolean;
  readonly outline: Outline;
}

/** Nothing for a stranger, just as for a program that does not exist: uids are made from the clock, and easy to guess. */
export async function findMembership(queries: Queries, { app, program, user }: ProgramOfUser) {
  const [found] = await queries.query<Pick<Membership, "isCreator" | "outline">>(
    `SELECT creator = user_uid AS "isCreator", outline FROM program_members JOIN programs USING (app, program_uid)
     WHERE app = $1 AND program_uid = $2 AND user_uid = $3`,
    [app, program, user],
  );
  return found && ({ app, program, user, ...found } satisfies Membership);
}

/**
 * A transaction on a program, its members or their scores. Those of the same program take turns, across all server
 * processes. Each takes its user first and the program second, so that no two can wait for each other (a deadlock).
 */
export function changeProgram<Result>(
  database: Database,
  key: ProgramOfUser,
  work: (queries: Queries, membership: Membership) => Promise<Result>,
): Promise<Result | "not found" | "deleted"> {
  return changeDataOf(database, key.user, async (queries) => {
    await lockProgram(queries, key);
    const membership = await findMembership(queries, key);
    return membership ? work(queries, membership) : "not found";
  });
}

export async function lockProgram(queries: Queries, { app, program }: ProgramOfUser): Promise<void> {
  await queries.query("SELECT 1 FROM programs WHERE app = $1 AND program_uid = $2 FOR UPDATE", [app, program]);
}

/** Comes before a user is deleted. Two who leave together, each in a program of the other, could wait for each other. */
export async function lockProgramsOf(queries: Queries, user: number): Promise<void> {
  await queries.query(
    `SELECT 1 FROM programs JOIN program_members USING (app, program_uid) WHERE user_uid = $1
     ORDER BY app, program_uid FOR UPDATE OF programs`,
    [user],
  );
}
