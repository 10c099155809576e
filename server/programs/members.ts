import type { ProgramMember } from "../../protocol/backendRecords";
import type { Database, Queries } from "../storage/Database";
import { changeProgram, type ProgramOfUser } from "./Membership";

export async function addMember(queries: Queries, { app, program, user }: ProgramOfUser): Promise<void> {
  const member = [app, program, user];
  await queries.query("INSERT INTO program_members (app, program_uid, user_uid) VALUES ($1, $2, $3)", member);
  await queries.query("DELETE FROM former_members WHERE app = $1 AND program_uid = $2 AND user_uid = $3", member);
}

/** Takes members, and their scores, out of a program. They come back only by typing its code. */
export async function endMemberships(
  queries: Queries,
  { app, program }: ProgramOfUser,
  members: readonly number[],
): Promise<void> {
  await queries.query(
    `WITH ended AS (
       DELETE FROM program_members WHERE app = $1 AND program_uid = $2 AND user_uid = ANY ($3::bigint[])
       RETURNING user_uid
     )
     INSERT INTO former_members SELECT $1, $2, user_uid FROM ended ON CONFLICT DO NOTHING`,
    [app, program, members],
  );
}

/** By name, and without the user who asks. */
export function listOtherMembers(queries: Queries, { app, program, user }: ProgramOfUser): Promise<ProgramMember[]> {
  return queries.query(
    `SELECT user_uid AS "userUID", name AS "userName" FROM program_members JOIN users ON uid = user_uid
     WHERE app = $1 AND program_uid = $2 AND user_uid <> $3 ORDER BY lower(name), arrival`,
    [app, program, user],
  );
}

export function removeMembers(database: Database, key: ProgramOfUser, members: readonly number[]) {
  return changeProgram(database, key, async (queries, { isCreator, user }) => {
    if (!isCreator) return "not allowed";
    await endMemberships(
      queries,
      key,
      members.filter((member) => member !== user),
    );
    return "done";
  });
}
