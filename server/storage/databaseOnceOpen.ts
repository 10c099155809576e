import type { Database } from "./Database";

/** Can be asked at once: until the database is open, whoever asks waits for it. */
export function databaseOnceOpen(opening: Promise<Database>): Database {
  return {
    query: async (statement, values) => (await opening).query(statement, values),
    transaction: async (work) => (await opening).transaction(work),
    close: async () => (await opening).close(),
  };
}
