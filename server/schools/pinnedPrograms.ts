import { PIN } from "../../protocol/programs";
import { endMemberships } from "../programs/members";
import { readShareCode } from "../programs/shareCodes";
import type { App } from "../settings";
import type { Queries } from "../storage/Database";

/** The uid of the program with this uid or share code. Its creator can only tell the code. */
export async function findProgramToPin(queries: Queries, app: App, uidOrCode: string): Promise<string | undefined> {
  const [program] = await queries.query<{ uid: string }>(
    "SELECT program_uid AS uid FROM programs WHERE app = $1 AND (program_uid = $2 OR share_code = $3)",
    [app, uidOrCode, readShareCode(uidOrCode) ?? ""],
  );
  return program?.uid;
}

/**
 * Makes users of the school, or all of them, members of the programs among these entries of a home, as if each had typed
 * the codes. From then on they are members like any other: they can leave, and the creator can remove them.
 */
export async function joinPinnedPrograms(
  queries: Queries,
  school: string,
  home: { readonly app: App; readonly entries: readonly string[] },
  users?: readonly number[],
): Promise<void> {
  // Locked first and in the usual order, so that none is deleted before its new members are written.
  const pinned = await queries.query<{ uid: string }>(
    `SELECT program_uid AS uid FROM programs WHERE app = $1 AND $2 || program_uid = ANY ($3::text[])
     ORDER BY program_uid FOR UPDATE`,
    [home.app, PIN, home.entries],
  );
  const programs = pinned.map(({ uid }) => uid);
  await queries.query("INSERT INTO school_programs SELECT $1, $2, unnest($3::text[]) ON CONFLICT DO NOTHING", [
    school,
    home.app,
    programs,
  ]);
  await queries.query(
    `WITH joining AS (
       SELECT uid FROM users WHERE school_uid = $1 AND ($4::bigint[] IS NULL OR uid = ANY ($4)) FOR KEY SHARE
     ), back AS (
       DELETE FROM former_members WHERE app = $2 AND program_uid = ANY ($3) AND user_uid IN (SELECT uid FROM joining)
     )
     INSERT INTO program_members (app, program_uid, user_uid)
     SELECT $2, program_uid, uid FROM joining, unnest($3::text[]) AS program_uid
     ON CONFLICT DO NOTHING`,
    [school, home.app, programs, users ?? null],
  );
}

/** Takes users, and their scores, out of every program that a home of the school shows or has shown. Creators stay. */
export async function leavePinnedPrograms(queries: Queries, school: string, users: readonly number[]): Promise<void> {
  const programs = await queries.query<{ app: App; program: string; user: number }>(
    `SELECT app, program_uid AS program, creator AS "user" FROM programs JOIN school_programs USING (app, program_uid)
     WHERE school_uid = $1 ORDER BY app, program_uid FOR UPDATE OF programs`,
    [school],
  );
  for (const program of programs) {
    await endMemberships(
      queries,
      program,
      users.filter((user) => user !== program.user),
    );
  }
}
