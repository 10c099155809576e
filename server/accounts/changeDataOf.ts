import type { Database, Queries } from "../storage/Database";

/**
 * A transaction on what belongs to one user. Those of the same user take turns, across all server processes, so `work`
 * may read, decide and write without a race condition. Resolves to "deleted" without running it when another device has
 * just deleted the account.
 */
export function changeDataOf<Result>(
  database: Database,
  user: number,
  work: (queries: Queries) => Promise<Result>,
): Promise<Result | "deleted"> {
  return database.transaction(async (queries) => {
    const found = await queries.query("SELECT uid FROM users WHERE uid = $1 FOR NO KEY UPDATE", [user]);
    return found.length > 0 ? work(queries) : "deleted";
  });
}
