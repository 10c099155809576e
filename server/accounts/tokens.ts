import { createHash, createHmac, randomBytes, timingSafeEqual } from "node:crypto";
import type { Database, Queries } from "../storage/Database";

const RANDOM_BYTES = 16;
/** In hexadecimal digits. */
const SIGNATURE_LENGTH = 64;

/**
 * Signs a device in. Its token stays valid until the user is signed out everywhere, beside those of other devices. It is
 * signed with the account's key and written down nowhere, so a store that was restored from an earlier backup knows it,
 * too.
 */
export async function createToken(database: Database, user: number): Promise<string> {
  const [account] = await database.query<{ key: string; signedOutAt: number }>(
    `SELECT token_key AS key, signed_out_at AS "signedOutAt" FROM users WHERE uid = $1`,
    [user],
  );
  const { key, signedOutAt } = account!;
  return signToken(randomBytes(RANDOM_BYTES).toString("hex") + (signedOutAt || ""), key);
}

/**
 * Makes all tokens of a user invalid. The account's key stays: with another one, a store that was restored from an earlier
 * backup would refuse whoever has signed in since, and their devices would delete what only they still have.
 */
export async function signOutEverywhere(queries: Queries, user: number): Promise<void> {
  // Later than the time before, whatever the clock says.
  await queries.query(
    `UPDATE users
     SET signed_out_at = greatest(signed_out_at + 1, (extract(epoch FROM clock_timestamp()) * 1000)::bigint)
     WHERE uid = $1`,
    [user],
  );
  await queries.query("DELETE FROM tokens WHERE user_uid = $1", [user]);
}

/** The relation between a user and a token that came with a request. */
type Standing = "signed in" | "signed out" | "deleted" | "unknown";

export async function findStanding(database: Database, user: number, token: string): Promise<Standing> {
  const [found] = await database.query<{
    key: string | null;
    signedOutAt: number;
    hasRow: boolean;
    isDeleted: boolean;
  }>(
    `SELECT (SELECT token_key FROM users WHERE uid = $1) AS key,
      (SELECT signed_out_at FROM users WHERE uid = $1) AS "signedOutAt",
      EXISTS (SELECT FROM tokens WHERE hash = $2 AND user_uid = $1) AS "hasRow",
      EXISTS (SELECT FROM deleted_users WHERE uid = $1) AS "isDeleted"`,
    [user, hashToken(token)],
  );
  const { key, signedOutAt, hasRow, isDeleted } = found!;
  if (key === null) return isDeleted ? "deleted" : "unknown";
  const isValid = isSigned(token, key) && readSignedOutAt(token) >= signedOutAt;
  return hasRow || isValid ? "signed in" : "signed out";
}

/** Letters and digits only: clients write a token into addresses as it is. */
function signToken(content: string, key: string): string {
  return content + createHmac("sha256", key).update(content).digest("hex");
}

/** When the user had last been signed out everywhere before they got this token. 0: never. */
function readSignedOutAt(token: string): number {
  return Number(token.slice(2 * RANDOM_BYTES, -SIGNATURE_LENGTH));
}

function isSigned(token: string, key: string): boolean {
  const [given, right] = [token, signToken(token.slice(0, -SIGNATURE_LENGTH), key)].map((text) => Buffer.from(text));
  return given!.length === right!.length && timingSafeEqual(given!, right!);
}

/** Tokens from before there were signatures have rows. They are long and random, so a plain hash tells nothing of them. */
function hashToken(token: string): string {
  return createHash("sha256").update(token).digest("hex");
}
