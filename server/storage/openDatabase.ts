import type { Settings } from "../settings";
import type { Database } from "./Database";
import { migrate } from "./migrate";
import { openEmbeddedDatabase } from "./openEmbeddedDatabase";
import { openPostgresDatabase } from "./openPostgresDatabase";

/**
 * `onBreakdown` is told when the database will answer no more. A PostgreSQL server is waited for instead. `word` is what
 * others can ask the holder of the folder for.
 */
export async function openDatabase(
  { databaseUrl, dataFolder }: Settings,
  onBreakdown: (reason: Error) => void,
  word?: string,
): Promise<Database> {
  const database = databaseUrl
    ? openPostgresDatabase(databaseUrl)
    : await openEmbeddedDatabase(dataFolder, onBreakdown, word);
  try {
    await migrate(database);
  } catch (error) {
    await database.close();
    const { code, message } = error as NodeJS.ErrnoException;
    throw new Error(`The database cannot be used: ${message || code}.`);
  }
  return database;
}
