import { PIN } from "../../protocol/programs";
import { readShareCode } from "../programs/shareCodes";
import { apps, type App } from "../settings";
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
 * Makes users of the school members of the programs on its homes, as if each had typed the codes. From then on they are
 * members like any other: they can leave, and the creator can remove them. `only` leaves the rest of the school alone.
 */
export async function joinPinnedPrograms(
  queries: Queries,
  school: string,
  only: { readonly app?: App; readonly users?: readonly number[] },
): Promise<void> {
  for (const app of only.app ? [only.app] : apps.toSorted()) {
    // Locked first and in the usual order, so that none is deleted before its new members are written.
    const pinned = await queries.query<{ uid: string }>(
      `SELECT program_uid AS uid FROM programs WHERE app = $2 AND $3 || program_uid IN (
         SELECT json_array_elements_text(NULLIF(home_${app}, '')::json) FROM schools WHERE uid = $1
       ) ORDER BY program_uid FOR UPDATE`,
      [school, app, PIN],
    );
    await queries.query(
      `INSERT INTO program_members (app, program_uid, user_uid)
       SELECT $2, program_uid, uid FROM users, unnest($3::text[]) AS program_uid
       WHERE school_uid = $1 AND ($4::bigint[] IS NULL OR uid = ANY ($4)) FOR KEY SHARE OF users
       ON CONFLICT DO NOTHING`,
      [school, app, pinned.map(({ uid }) => uid), only.users ?? null],
    );
  }
}
