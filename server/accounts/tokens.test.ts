/*
 * Checks how findStanding judges tokens after the tables for accounts have gone back to an earlier
 * state. Each test takes a backup with backUpAccounts, goes on creating tokens, restores, and
 * compares the standings. A token created since the backup still has to count for its own user.
 * The tests share one database and keep apart by user number.
 */
import { createHash } from "node:crypto";
import { afterAll, beforeAll, expect, test } from "vitest";
import type { Database } from "../storage/Database";
import { openDatabaseForTests } from "../storage/openDatabaseForTests";
import { deleteAccount } from "./accounts";
import { createToken, findStanding, signOutEverywhere } from "./tokens";

const [clara, robert, johannes, deleted] = [1, 2, 3, 4];
let database: Database;

beforeAll(async () => void (database = await openDatabaseForTests()));
afterAll(() => database.close());

const addUser = (user: number) =>
  database.query("INSERT INTO users (uid, email, password_hash, name) VALUES ($1, $2, '', '')", [
    user,
    `${user}@example.org`,
  ]);

/** Answers a function that brings everything about accounts back to what it is now. */
async function backUpAccounts(): Promise<() => Promise<void>> {
  const tables = new Map<string, string>();
  for (const table of ["users", "tokens", "deleted_users"]) {
    const [found] = await database.query<{ rows: string }>(`SELECT json_agg(${table})::text AS rows FROM ${table}`);
    tables.set(table, found!.rows);
  }
  return async () => {
    // CASCADE also empties the tables whose foreign keys point at users. The loop then fills the
    // tables in the order of the list, users first.
    await database.query("TRUNCATE users, deleted_users CASCADE");
    for (const [table, rows] of tables) {
      const statement = `INSERT INTO ${table} SELECT * FROM json_populate_recordset(NULL::${table}, $1::text::json)`;
      await database.query(statement, [rows]);
    }
  };
}

test("a store that was restored from a backup knows the devices that have signed in since, and nobody else", async () => {
  for (const user of [clara, robert, deleted]) await addUser(user);
  // This token is the plain word "old", which createToken did not make. The table gets its SHA-256
  // hash in hexadecimal digits.
  const hashOfOldToken = createHash("sha256").update("old").digest("hex");
  await database.query("INSERT INTO tokens VALUES ($1, $2)", [hashOfOldToken, clara]);
  const ofDeleted = await createToken(database, deleted);
  await deleteAccount(database, deleted);
  // The backup already knows of the deletion, but not of user 3, who is added later and whose
  // standing is therefore "unknown" rather than "deleted".
  const restore = await backUpAccounts();
  const since = await createToken(database, clara);
  await addUser(johannes);
  const ofNewAccount = await createToken(database, johannes);
  await restore();

  // Differs from a valid token in its last character only, whatever that was.
  const forged = since.slice(0, -1) + (since.endsWith("0") ? "1" : "0");
  const cases: [user: number, token: string, standing: string][] = [
    [clara, since, "signed in"],
    [clara, "old", "signed in"],
    [clara, forged, "signed out"],
    [clara, "", "signed out"],
    [robert, since, "signed out"],
    [robert, "old", "signed out"],
    [deleted, ofDeleted, "deleted"],
    [johannes, ofNewAccount, "unknown"],
  ];
  for (const [user, token, standing] of cases) {
    expect([user, token, await findStanding(database, user, token)]).toEqual([user, token, standing]);
  }
  // Somebody else who happens to get the same number.
  await addUser(johannes);
  expect(await findStanding(database, johannes, ofNewAccount)).toBe("signed out");
});

test("whoever was signed out everywhere stays so, and a restored store knows who has signed in since", async () => {
  const hashOfOldToken = createHash("sha256").update("old one").digest("hex");
  const user = 5;
  await addUser(user);
  await database.query("INSERT INTO tokens VALUES ($1, $2)", [hashOfOldToken, user]);
  const standings = (tokens: readonly string[]) =>
    Promise.all(tokens.map((token) => findStanding(database, user, token)));
  const before = [await createToken(database, user), "old one"];
  // Taken before the sign-out, so restoring it makes the two earlier tokens valid again.
  const restore = await backUpAccounts();

  await signOutEverywhere(database, user);
  const since = await createToken(database, user);
  expect(await standings([...before, since])).toEqual(["signed out", "signed out", "signed in"]);
  await restore();
  expect(await standings([...before, since])).toEqual(["signed in", "signed in", "signed in"]);
  // This has to end the newest token as well, although the backup was taken before that one was
  // made.
  await signOutEverywhere(database, user);
  expect(await standings([...before, since])).toEqual(["signed out", "signed out", "signed out"]);
});
