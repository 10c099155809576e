import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { Settings } from "../settings";

/** A file beside the database, with the name of the shared server that keeps its accounts there. */
const placeOfName = ({ dataFolder }: Settings) => join(dataFolder, "server");

/** Called by a shared server, whose database is open. */
export function nameStore(settings: Settings): void {
  if (!settings.databaseUrl) writeFileSync(placeOfName(settings), settings.signInHost);
}

/**
 * Throws when the accounts of a shared server are elsewhere. LORVAN_SERVER does not tell: it is the same on every computer
 * that uses the server, and some hold accounts from before.
 */
export function checkStoreName(settings: Settings): void {
  const { isShared, databaseUrl, dataFolder, signInHost } = settings;
  if (!isShared || databaseUrl) return;
  const place = placeOfName(settings);
  if (existsSync(place) && readFileSync(place, "utf8") === signInHost) return;
  throw new Error(
    `The accounts of ${signInHost} are not in ${dataFolder}. Type this on the server, as the user who runs it. If you have, start the server once first.`,
  );
}
