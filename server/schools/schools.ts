import { randomBytes } from "node:crypto";
import { boardModes, type BoardMode } from "../leaderboards/boards";
import type { App } from "../settings";
import type { Database, Queries } from "../storage/Database";
import { joinPinnedPrograms } from "./pinnedPrograms";

interface School {
  readonly uid: string;
  readonly name: string;
  readonly members: number;
}

export function listSchools(queries: Queries): Promise<School[]> {
  return queries.query(
    `SELECT uid, name, (SELECT count(*) FROM users WHERE school_uid = schools.uid) AS members
     FROM schools ORDER BY uid`,
  );
}

/** Returns its uid. */
export async function createSchool(queries: Queries, name: string): Promise<string> {
  const uid = randomBytes(4).toString("hex");
  await queries.query("INSERT INTO schools (uid, name) VALUES ($1, $2)", [uid, name]);
  return uid;
}

/** The school has leaderboards of its own in these modes and in no other. */
export async function setSchoolBoards(queries: Queries, school: string, modes: readonly BoardMode[]): Promise<void> {
  const flags = boardModes.map(({ schoolFlag }, index) => `${schoolFlag} = $${index + 2}`);
  await queries.query(`UPDATE schools SET ${flags.join(", ")} WHERE uid = $1`, [
    school,
    ...boardModes.map((mode) => modes.includes(mode)),
  ]);
}

/** Without entries the app has its usual home again. */
export function setSchoolHome(database: Database, school: string, app: App, entries: readonly string[]) {
  const home = entries.length > 0 ? JSON.stringify(entries) : "";
  return database.transaction(async (queries) => {
    await queries.query(`UPDATE schools SET home_${app} = $2 WHERE uid = $1`, [school, home]);
    await joinPinnedPrograms(queries, school, { app });
  });
}

/** Members of another school change over. Throws, and adds nobody, when one of the addresses has no account. */
export function addMembers(database: Database, school: string, emails: readonly string[]): Promise<void> {
  return database.transaction(async (queries) => {
    // A home that is being set right now would miss these users, and they would miss its programs.
    await queries.query("SELECT 1 FROM schools WHERE uid = $1 FOR SHARE", [school]);
    const added = await queries.query<{ uid: number; email: string }>(
      "UPDATE users SET school_uid = $1 WHERE email = ANY ($2::text[]) RETURNING uid, email",
      [school, emails],
    );
    const unknown = emails.filter((email) => !added.some((member) => member.email === email));
    if (unknown.length > 0) throw new Error(`Nobody was added, because there is no account for ${unknown.join(", ")}.`);
    await joinPinnedPrograms(queries, school, { users: added.map(({ uid }) => uid) });
  });
}

/** The uid of the user's school, if it has leaderboards of its own in this mode. */
export async function findSchoolWithBoards(queries: Queries, user: number, mode: BoardMode) {
  const [school] = await queries.query<{ uid: string }>(
    `SELECT schools.uid FROM users JOIN schools ON schools.uid = school_uid WHERE users.uid = $1 AND ${mode.schoolFlag}`,
    [user],
  );
  return school?.uid;
}
