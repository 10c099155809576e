import { readSettings } from "../settings";
import { openDatabase } from "../storage/openDatabase";
import { FolderInUse } from "../storage/openEmbeddedDatabase";
import { runSchoolCommand, schoolUsage } from "./schoolCommands";

/** `npm run school`, for whoever runs the server. It finds the database by the same environment variables. */

const words = process.argv.slice(2);
console.log(words.length === 0 || words[0] === "--help" ? schoolUsage : await run().catch(fail));

async function run(): Promise<string> {
  const database = await openDatabase(readSettings(process.env), fail);
  try {
    return await runSchoolCommand(database, words);
  } finally {
    await database.close();
  }
}

function fail(error: Error): never {
  const advice =
    error instanceof FolderInUse
      ? " Only one program at a time can: close the suite or end the server, repeat this command, then start it again."
      : "";
  console.error(process.env["LORVAN_DEBUG"] ? error : error.message + advice);
  process.exit(1);
}
