import type { ServerCustomProgramInfo } from "../../protocol/backendRecords";
import { QUICK_CUSTOM_DRILLS_UID } from "../../protocol/programs";
import { changeDataOf } from "../accounts/changeDataOf";
import type { App } from "../settings";
import type { Database, Queries } from "../storage/Database";

/** In the list of one user in one app, own and joined ones together. */
export const MOST_PROGRAMS = 200;

/** In the user's order. Programs that have no place in it yet follow in the order in which they came. */
export function listPrograms(queries: Queries, user: number, app: App): Promise<ServerCustomProgramInfo[]> {
  return queries.query(
    `WITH chosen AS (SELECT uids FROM program_orders WHERE user_uid = $1 AND app = $2)
     SELECT program_uid AS "customProgramUid", version,
       scores_sync_id AS "scoresSyncId", scores_reset_id AS "scoresResetId", member_since AS "memberSince"
     FROM (
       SELECT program_uid, version, scores_sync_id, scores_reset_id, member_since, arrival
       FROM program_members JOIN programs USING (app, program_uid) WHERE user_uid = $1 AND app = $2
       UNION ALL SELECT $3::text, 0, 0, 0, 0, 0 FROM chosen WHERE $3 = ANY (uids)
     ) AS entries
     ORDER BY array_position((SELECT uids FROM chosen), program_uid) NULLS LAST, arrival`,
    [user, app, QUICK_CUSTOM_DRILLS_UID],
  );
}

/** Never changes who has what: unknown uids are passed over, and programs that are left out go to the end. */
export function storeOrder(database: Database, user: number, app: App, wanted: readonly string[]) {
  return changeDataOf(database, user, async (queries) => {
    const listed = new Set((await listPrograms(queries, user, app)).map((entry) => entry.customProgramUid));
    const order = new Set([...wanted.filter((uid) => uid === QUICK_CUSTOM_DRILLS_UID || listed.has(uid)), ...listed]);
    await queries.query(
      `INSERT INTO program_orders (user_uid, app, uids) VALUES ($1, $2, $3::text[])
       ON CONFLICT (user_uid, app) DO UPDATE SET uids = excluded.uids`,
      [user, app, [...order]],
    );
  });
}

export async function isListFull(queries: Queries, user: number, app: App): Promise<boolean> {
  const last = await queries.query("SELECT 1 FROM program_members WHERE user_uid = $1 AND app = $2 OFFSET $3 LIMIT 1", [
    user,
    app,
    MOST_PROGRAMS - 1,
  ]);
  return last.length > 0;
}
