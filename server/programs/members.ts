import type { ProgramMember } from "../../protocol/backendRecords";
import type { Database, Queries } from "../storage/Database";
import { changeProgram, type ProgramOfUser } from "./Membership";

export async function addMember(queries: Queries, { app, program, user }: ProgramOfUser): Promise<void> {
  await queries.query("INSERT INTO program_members (app, program_uid, user_uid) VALUES ($1, $2, $3)", [
    app,
    program,
    user,
  ]);
}

/** By name, and without the user who asks. */
export function listOtherMembers(queries: Queries, { app, program, user }: ProgramOfUser): Promise<ProgramMember[]> {
  return queries.query(
    `SELECT user_uid AS "userUID", name AS "userName" FROM program_members JOIN users ON uid = user_uid
     WHERE app = $1 AND program_uid = $2 AND user_uid <> $3 ORDER BY lower(name), arrival`,
    [app, program, user],
  );
}

/** Removes members from a program, and their scores. The creator stays, even when named. */
export function removeMembers(database: Database, key: ProgramOfUser, members: readonly number[]) {
  return changeProgram(database, key, async (queries, { app, program, user, isCreator }) => {
    if (!isCreator) return "not allowed";
    await queries.query(
      `DELETE FROM program_members
       WHERE app = $1 AND program_uid = $2 AND user_uid <> $3 AND user_uid = ANY ($4::bigint[])`,
      [app, program, user, members],
    );
    return "done";
  });
}
