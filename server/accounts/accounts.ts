import { randomInt } from "node:crypto";
import { leaveAllBoards } from "../leaderboards/scores";
import type { Database } from "../storage/Database";
import { makeAttempt } from "./attempts";
import { changeDataOf } from "./changeDataOf";
import { hashPassword, isPassword } from "./password";
import { LONGEST_NAME, readName, SHORTEST_NAME } from "./readName";

export const SHORTEST_PASSWORD = 8;
const LONGEST_EMAIL = 254;

/** Why somebody is not let in, in words for them, and which of their entries it is about. */
export class RefusedEntry extends Error {
  constructor(
    readonly entry: "name" | "email" | "password",
    message: string,
  ) {
    super(message);
  }
}

/** Who wants to come in, and from where. */
export interface Visitor {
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
    throw new RefusedEntry("name", `Choose a name of ${SHORTEST_NAME} to ${LONGEST_NAME} characters.`);
  }
  const email = readEmail(visitor.email);
  if (visitor.password.length < SHORTEST_PASSWORD) {
    throw new RefusedEntry("password", `Choose a password of at least ${SHORTEST_PASSWORD} characters.`);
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
    throw new RefusedEntry("email", "This e-mail address has an account already. Sign in with it instead.");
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
  if (outcome === "failed") throw new RefusedEntry("password", "The e-mail address or the password is not right.");
  return outcome;
}

/** With everything that belongs to it, on all devices. */
export async function deleteAccount(database: Database, user: number): Promise<void> {
  await changeDataOf(database, user, async (queries) => {
    await leaveAllBoards(queries, user);
    await queries.query("DELETE FROM users WHERE uid = $1", [user]);
    await queries.query("INSERT INTO deleted_users VALUES ($1)", [user]);
  });
}

/** Capitals make no difference in the addresses that people use, and telephones like to begin with one. */
export function readEmail(text: string): string {
  const email = text.trim().toLowerCase();
  if (email.length > LONGEST_EMAIL || !/^[^\s\p{Cc}@]+@[^\s\p{Cc}@]+$/u.test(email)) {
    throw new RefusedEntry("email", "Enter an e-mail address, such as clara@example.org.");
  }
  return email;
}

const tooManyAttempts = () =>
  new RefusedEntry("password", "Too many attempts have failed. Wait a minute, then try again.");
