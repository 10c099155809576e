import { createHash, randomBytes } from "node:crypto";
import type { Database } from "../storage/Database";

/** Signs a device in. Its token stays valid for as long as the account exists, beside those of other devices. */
export async function createToken(database: Database, user: number): Promise<string> {
  // Letters and digits only: clients write it into addresses as it is.
  const token = randomBytes(32).toString("hex");
  await database.query("INSERT INTO tokens (hash, user_uid) VALUES ($1, $2)", [hashToken(token), user]);
  return token;
}

/** The relation between a user and a token that came with a request. */
type Standing = "signed in" | "signed out" | "deleted" | "unknown";

export async function findStanding(database: Database, user: number, token: string): Promise<Standing> {
  const [found] = await database.query<{ standing: Standing }>(
    `SELECT CASE
      WHEN EXISTS (SELECT FROM tokens WHERE hash = $2 AND user_uid = $1) THEN 'signed in'
      WHEN EXISTS (SELECT FROM users WHERE uid = $1) THEN 'signed out'
      WHEN EXISTS (SELECT FROM deleted_users WHERE uid = $1) THEN 'deleted'
      ELSE 'unknown' END AS standing`,
    [user, hashToken(token)],
  );
  return found?.standing ?? "unknown";
}

/** A token is long and random, so a plain hash of it tells nothing to whoever reads the tables. */
function hashToken(token: string): string {
  return createHash("sha256").update(token).digest("hex");
}
