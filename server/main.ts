import { once } from "node:events";
import { startServer } from "./startServer";
import { readSettings } from "./settings";
import { databaseOnceOpen } from "./storage/databaseOnceOpen";
import { openDatabase } from "./storage/openDatabase";
import { nameStore } from "./storage/storeName";

/** The account server, `npm run server`. Everything that can be set about it is an environment variable, read in settings.ts. */

/** How long an answer that is under way may take once the server is told to end (a graceful shutdown). */
const LAST_ANSWERS_MS = 3000;

// Listened for from the start: a program that starts this one may be gone again before the database is open. And to the
// end: under npm, Ctrl+C arrives twice, and the second would cut off the closing of the database.
const end = new AbortController();
for (const event of ["SIGINT", "SIGTERM", "disconnect"]) process.on(event, () => end.abort());
// That program may be gone already, and its news with it.
if (process.connected === false) end.abort();

try {
  const settings = readSettings(process.env);
  // A start of the suite finds its user's own server by the port.
  const opening = openDatabase(settings, fail, settings.isShared ? "" : String(settings.port)).catch((error: Error) =>
    // Nobody waits any more for a database that was given up.
    end.signal.aborted ? process.exit() : fail(error),
  );
  const database = databaseOnceOpen(opening);
  try {
    // A proxy leads users to a shared server as soon as that listens. A suite asks its own before the database is open,
    // which takes seconds, and gets its answers then.
    if (settings.isShared) {
      await opening;
      nameStore(settings);
    }
    const server = await startServer(settings, database);
    // With somebody to take a failure: that program may end at this very moment.
    if (process.connected) process.send?.("listening", undefined, undefined, () => {});
    await opening;
    if (!end.signal.aborted) {
      const { signInHost, isShared, address, port } = settings;
      console.log(
        `The account server listens on ${isShared ? `${address}, port ${port}, for ${signInHost}` : signInHost}`,
      );
      await once(end.signal, "abort");
    }
    server.close();
    setTimeout(() => server.closeAllConnections(), LAST_ANSWERS_MS).unref();
    await once(server, "close");
  } finally {
    await database.close();
  }
  process.exit();
} catch (error) {
  fail(error as Error);
}

/** One sentence for whoever started the server, and will start it again, in place of a stack trace. */
function fail(error: Error): never {
  console.error(process.env["LORVAN_DEBUG"] ? error : error.message);
  process.exit(1);
}
