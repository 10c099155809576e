import type { Settings } from "../settings";
import type { Database } from "./Database";
import { migrate } from "./migrate";
import { openEmbeddedDatabase } from "./openEmbeddedDatabase";
import { openPostgresDatabase } from "./openPostgresDatabase";

export async function openDatabase({ databaseUrl, dataFolder }: Settings): Promise<Database> {
  const database = databaseUrl ? openPostgresDatabase(databaseUrl) : await openEmbeddedDatabase(dataFolder);
  try {
    await migrate(database);
  } catch (error) {
    await database.close();
    const { code, message } = error as NodeJS.ErrnoException;
    throw new Error(`The database cannot be used: ${message || code}.`);
  }
  return database;
}
