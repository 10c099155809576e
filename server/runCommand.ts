import { readSettings } from "./settings";
import type { Database } from "./storage/Database";
import { openDatabase } from "./storage/openDatabase";
import { FolderInUse } from "./storage/openEmbeddedDatabase";
import { checkStoreName } from "./storage/storeName";

/** Runs a command of whoever owns the server, who reads what it resolves to. It finds the database as the server does. */
export async function runCommand(command: (database: Database) => Promise<string>): Promise<void> {
  try {
    const settings = readSettings(process.env);
    checkStoreName(settings);
    const database = await openDatabase(settings, fail);
    try {
      console.log(await command(database));
    } finally {
      await database.close();
    }
  } catch (error) {
    fail(error as Error);
  }
}

function fail(error: Error): never {
  const told =
    error instanceof FolderInUse
      ? "Close the suite or end the server, then repeat this command. Only one program at a time can use the accounts."
      : error.message;
  console.error(process.env["LORVAN_DEBUG"] ? error : told);
  process.exit(1);
}
