import type { Database } from "./Database";
import { migrations } from "./migrations";

/** Any number that no other program on the same server is likely to choose. */
const MIGRATION_LOCK = 1744017440;

/** Brings the tables up to date. Servers that start together take turns, and whoever comes later finds it done. */
export async function migrate(database: Database): Promise<void> {
  await database.transaction(async (queries) => {
    await queries.query("SELECT pg_advisory_xact_lock($1)", [MIGRATION_LOCK]);
    await queries.query("CREATE TABLE IF NOT EXISTS migrations (number INTEGER PRIMARY KEY)");
    const done = new Set(
      (await queries.query<{ number: number }>("SELECT number FROM migrations")).map(({ number }) => number),
    );
    for (const [index, statements] of migrations.entries()) {
      if (done.has(index + 1)) continue;
      for (const statement of statements) await queries.query(statement);
      await queries.query("INSERT INTO migrations VALUES ($1)", [index + 1]);
    }
  });
}
