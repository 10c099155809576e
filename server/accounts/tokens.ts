import { createHash, createHmac, randomBytes, timingSafeEqual } from "node:crypto";
import type { Database } from "../storage/Database";

const RANDOM_BYTES = 16;

/**
 * Signs a device in. Its token stays valid for as long as the account exists, beside those of other devices. It is signed
 * with the account's key and written down nowhere, so a store that was restored from an earlier backup knows it, too.
 */
export async function createToken(database: Database, user: number): Promise<string> {
  const [account] = await database.query<{ key: string }>("SELECT token_key AS key FROM users WHERE uid = $1", [user]);
  return signToken(randomBytes(RANDOM_BYTES).toString("hex"), account!.key);
}

/** The relation between a user and a token that came with a request. */
type Standing = "signed in" | "signed out" | "deleted" | "unknown";

export async function findStanding(database: Database, user: number, token: string): Promise<Standing> {
  const [found] = await database.query<{ key: string | null; hasRow: boolean; isDeleted: boolean }>(
    `SELECT (SELECT token_key FROM users WHERE uid = $1) AS key,
      EXISTS (SELECT FROM tokens WHERE hash = $2 AND user_uid = $1) AS "hasRow",
      EXISTS (SELECT FROM deleted_users WHERE uid = $1) AS "isDeleted"`,
    [user, hashToken(token)],
  );
  const { key, hasRow, isDeleted } = found!;
  if (key === null) return isDeleted ? "deleted" : "unknown";
  return hasRow || isSigned(token, key) ? "signed in" : "signed out";
}

/** Letters and digits only: clients write a token into addresses as it is. */
function signToken(random: string, key: string): string {
  return random + createHmac("sha256", key).update(random).digest("hex");
}

function isSigned(token: string, key: string): boolean {
  const [given, right] = [token, signToken(token.slice(0, 2 * RANDOM_BYTES), key)].map((text) => Buffer.from(text));
  return given!.length === right!.length && timingSafeEqual(given!, right!);
}

/** Tokens from before there were signatures have rows. They are long and random, so a plain hash tells nothing of them. */
function hashToken(token: string): string {
  return createHash("sha256").update(token).digest("hex");
}
