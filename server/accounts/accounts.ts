import { randomInt } from "node:crypto";
import { LONGEST_NAME, SHORTEST_NAME } from "../../protocol/UserRecord";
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

/** Who wants to come in, and from where. */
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
  now: Date,
): Promise<number> {
  const name = readName(typedName);
  if (name === undefined) {
    throw new RefusedEntry("name", "refusal_name", { min: SHORTEST_NAME, max: LONGEST_NAME });
  }
  const email = readEmail(visitor.email);
  if (visitor.password.length < SHORTEST_PASSWORD) {
    throw new RefusedEntry("password", "refusal_short_password", { min: SHORTEST_PASSWORD });
  }
  // Counted like a sign-in, because the answer tells whether an address has an account.
  const outcome = await makeAttempt(database, { email, address: visitor.address, now }, async () => {
    // Not counted up: a store that took the place of a lost one must not give a stranger the number of an earlier user.
    const uid = randomInt(1, 2 ** 48);
    const [created] = await database.query<{ uid: number }>(
      `INSERT INTO users (uid, email, password_hash, name) VALUES ($1, $2, $3, $4)
       ON CONFLICT (email) DO NOTHING RETURNING uid`,
      [uid, email, await hashPassword(visitor.password), name],
    );
    return created?.uid;
  });
  if (outcome === "too many failures") throw tooManyAttempts();
  if (outcome === "failed") {
    throw new RefusedEntry("email", "refusal_email_taken");
  }
  return outcome;
}

/** Returns the uid of the user whom the visitor has shown to be. */
export async function signIn(database: Database, visitor: Visitor, now: Date): Promise<number> {
  const email = readEmail(visitor.email);
  const outcome = await makeAttempt(database, { email, address: visitor.address, now }, async () => {
    const [user] = await database.query<{ uid: number; passwordHash: string }>(
      `SELECT uid, password_hash AS "passwordHash" FROM users WHERE email = $1`,
      [email],
    );
    return user && (await isPassword(visitor.password, user.passwordHash)) ? user.uid : undefined;
  });
  if (outcome === "too many failures") throw tooManyAttempts();
  if (outcome === "failed") throw new RefusedEntry("password", "refusal_wrong_password");
  return outcome;
}

/** With everything that belongs to it, on all devices. */
export async function deleteAccount(database: Database, user: number): Promise<void> {
  await changeDataOf(database, user, async (queries) => {
    await lockProgramsOf(queries, user);
    await leaveAllBoards(queries, user);
    await queries.query("DELETE FROM users WHERE uid = $1", [user]);
    await queries.query("INSERT INTO deleted_users VALUES ($1)", [user]);
  });
}

/** Capitals make no difference in the addresses that people use, and telephones like to begin with one. */
export function readEmail(text: string): string {
  const email = text.trim().toLowerCase();
  if (email.length > LONGEST_EMAIL || !/^[^\s\p{Cc}@]+@[^\s\p{Cc}@]+$/u.test(email)) {
    throw new RefusedEntry("email", "refusal_email");
  }
  return email;
}

const tooManyAttempts = () => new RefusedEntry("password", "refusal_too_many_attempts");
