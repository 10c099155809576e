import { randomBytes } from "node:crypto";
import { boardModes, type BoardMode } from "../leaderboards/boards";
import { apps, type App } from "../settings";
import type { Database, Queries } from "../storage/Database";
import { joinPinnedPrograms, leavePinnedPrograms } from "./pinnedPrograms";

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
    const [before] = await queries.query<{ home: string }>(
      `SELECT home_${app} AS home FROM schools WHERE uid = $1 FOR UPDATE`,
      [school],
    );
    await queries.query(`UPDATE schools SET home_${app} = $2 WHERE uid = $1`, [school, home]);
    // Whoever has left one of the others, or was removed from it, stays out.
    const known = readHome(before!.home);
    await joinPinnedPrograms(queries, school, { app, entries: entries.filter((entry) => !known.includes(entry)) });
  });
}

const readHome = (home: string) => (home ? (JSON.parse(home) as readonly string[]) : []);

/** Members of another school change over. Throws, and adds nobody, when one of the addresses has no account. */
export function addMembers(database: Database, school: string, emails: readonly string[]): Promise<void> {
  return database.transaction(async (queries) => {
    // A home that is being set right now would miss these users, and they would miss its programs.
    const [homes] = await queries.query<Record<App, string>>(
      "SELECT home_zav AS zav, home_yosk AS yosk, home_kiv AS kiv FROM schools WHERE uid = $1 FOR SHARE",
      [school],
    );
    const users = await queries.query<{ uid: number; email: string; school: string | null }>(
      "SELECT uid, email, school_uid AS school FROM users WHERE email = ANY ($1::text[]) ORDER BY uid FOR NO KEY UPDATE",
      [emails],
    );
    const unknown = listUnknown(emails, users);
    if (unknown) throw new Error(`Nobody was added, because there is no account for ${unknown}.`);
    // Present members may have left a program, and stay out of it.
    const added = users.filter((user) => user.school !== school).map(({ uid }) => uid);
    await queries.query("UPDATE users SET school_uid = $1 WHERE uid = ANY ($2::bigint[])", [school, added]);
    for (const app of apps.toSorted()) {
      await joinPinnedPrograms(queries, school, { app, entries: readHome(homes![app]) }, added);
    }
  });
}

/**
 * Takes users out of a school and the programs that it has given them, so that they and its other members see nothing
 * more of each other. Throws, and removes nobody, when one of the addresses is no member's.
 */
export function removeMembers(database: Database, school: string, emails: readonly string[]): Promise<void> {
  return database.transaction(async (queries) => {
    // A home that is being set right now would still give its programs to these users.
    await queries.query("SELECT 1 FROM schools WHERE uid = $1 FOR UPDATE", [school]);
    const removed = await queries.query<{ uid: number; email: string }>(
      "UPDATE users SET school_uid = NULL WHERE school_uid = $1 AND email = ANY ($2::text[]) RETURNING uid, email",
      [school, emails],
    );
    const unknown = listUnknown(emails, removed);
    if (unknown) throw new Error(`Nobody was removed, because no member of the school has ${unknown}.`);
    const users = removed.map(({ uid }) => uid);
    await leavePinnedPrograms(queries, school, users);
  });
}

function listUnknown(emails: readonly string[], users: readonly { readonly email: string }[]): string {
  return emails.filter((email) => !users.some((user) => user.email === email)).join(", ");
}

/** The uid of the user's school, if it has leaderboards of its own in this mode. */
export async function findSchoolWithBoards(queries: Queries, user: number, mode: BoardMode) {
  const [school] = await queries.query<{ uid: string }>(
    `SELECT schools.uid FROM users JOIN schools ON schools.uid = school_uid WHERE users.uid = $1 AND ${mode.schoolFlag}`,
    [user],
  );
  return school?.uid;
}
