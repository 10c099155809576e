import { randomInt } from "node:crypto";
import { LONGEST_NAME, SHORTEST_NAME } from "../../protocol/UserRecord";
import { networkOf } from "../http/clientAddress";
import { leaveAllBoards } from "../leaderboards/scores";
import { lockProgramsOf } from "../programs/Membership";
import type { Database } from "../storage/Database";
import { PageTexts, type TextKey, type TextValues } from "../texts/PageTexts";
import { makeAttempt } from "./attempts";
import { changeDataOf } from "./changeDataOf";
import { hashPassword, isPassword } from "./password";
import { readName } from "./readName";

export const SHORTEST_PASSWORD = 8;
const LONGEST_EMAIL = 254;

/** Why somebody is not let in, as a text that a page can word in their language, and which entry it is about. */
export class RefusedEntry extends Error {
  constructor(
    readonly entry: "name" | "email" | "password",
    readonly reason: TextKey,
    readonly values?: TextValues,
  ) {
    super(new PageTexts("en").get(reason, values));
  }
}

/** Somebody who wants to sign in, and the address that they come from. */
interface Visitor {
  readonly email: string;
  readonly password: string;
  readonly address: string;
}

/** Returns the uid of the new user. */
export async function createAccount(
  database: Database,
  visitor: Visitor,
  typedName: string,
  getNow: () => Date,
): Promise<number> {
  const name = readName(typedName);
  if (name === undefined) {
    throw new RefusedEntry("name", "refusal_name", { min: SHORTEST_NAME, max: LONGEST_NAME });
  }
  const email = readEmail(visitor.email);
  checkNewPassword(visitor.password);
  // Not counted up: a store that took the place of a lost one must not give a stranger the number of an earlier user.
  const uid = randomInt(1, 2 ** 48);
  // In a line of their own: whoever makes hundreds of accounts must not hold up the sign-ins from the same address.
  const passwordHash = await hashPassword(visitor.password, `new accounts from ${networkOf(visitor.address)}`);
  const created = await database.query(
    `INSERT INTO users (uid, email, password_hash, name) VALUES ($1, $2, $3, $4)
     ON CONFLICT (email) DO NOTHING RETURNING uid`,
    [uid, email, passwordHash, name],
  );
  if (created.length > 0) return uid;
  // Whoever pressed the button twice made this account a moment ago.
  return signIn(database, visitor, getNow).catch((error: Error) => {
    const isAnotherUser = error instanceof RefusedEntry && error.reason === "refusal_wrong_password";
    throw isAnotherUser ? new RefusedEntry("email", "refusal_email_taken") : error;
  });
}

/** Returns the uid of the user whom the visitor has shown to be. */
export async function signIn(database: Database, visitor: Visitor, getNow: () => Date): Promise<number> {
  const email = readEmail(visitor.email);
  const [account] = await database.query<{ user: number; passwordHash: string }>(
    `SELECT uid AS "user", password_hash AS "passwordHash" FROM users WHERE email = $1`,
    [email],
  );
  // Where there is no account there is nothing to guess. These attempts are neither hashed nor counted, or one visitor's
  // would hold up everybody behind the same address. They show who has no account, but so does the page for a new one.
  if (!account) throw new RefusedEntry("email", "refusal_no_account");
  const network = networkOf(visitor.address);
  const outcome = await makeAttempt(database, { user: account.user, email, network, getNow }, () =>
    isPassword(visitor.password, account.passwordHash, network),
  );
  if (outcome === "too many failures") throw new RefusedEntry("password", "refusal_too_many_attempts");
  if (outcome === "failed") throw new RefusedEntry("password", "refusal_wrong_password");
  return account.user;
}

/** Deletes an account with everything that belongs to it, on all devices. */
export async function deleteAccount(database: Database, user: number): Promise<void> {
  await changeDataOf(database, user, async (queries) => {
    await lockProgramsOf(queries, user);
    await leaveAllBoards(queries, user);
    await queries.query("DELETE FROM users WHERE uid = $1", [user]);
    await queries.query("INSERT INTO deleted_users VALUES ($1)", [user]);
  });
}

/** Capitals make no difference in the addresses that people use, and telephones like to begin with one. */
export const normalizeEmail = (text: string) => text.trim().toLowerCase();

function readEmail(text: string): string {
  const email = normalizeEmail(text);
  if (email.length > LONGEST_EMAIL || !/^[^\s\p{Cc}@]+@[^\s\p{Cc}@]+$/u.test(email)) {
    throw new RefusedEntry("email", "refusal_email");
  }
  return email;
}

export function checkNewPassword(password: string): void {
  if (password.length >= SHORTEST_PASSWORD) return;
  throw new RefusedEntry("password", "refusal_short_password", { min: SHORTEST_PASSWORD });
}
