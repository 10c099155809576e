import type { Settings } from "../settings";
import type { Database } from "./Database";
import { migrate } from "./migrate";
import { openEmbeddedDatabase } from "./openEmbeddedDatabase";
import { openPostgresDatabase } from "./openPostgresDatabase";

/**
 * `onBreakdown` is told when the database will answer no more. A PostgreSQL server is waited for instead. `port` is given
 * by a suite's own server, so that `askHolder` finds it.
 */
export async function openDatabase(
  { databaseUrl, dataFolder }: Settings,
  onBreakdown: (reason: Error) => void,
  port?: string,
): Promise<Database> {
  const database = databaseUrl
    ? openPostgresDatabase(databaseUrl)
    : await openEmbeddedDatabase(dataFolder, onBreakdown, port);
  try {
    await migrate(database);
  } catch (error) {
    await database.close();
    const { code, message } = error as NodeJS.ErrnoException;
    throw new Error(`The database cannot be used: ${message || code}.`);
  }
  return database;
}
