/*
 * Checks the limit on failed sign-ins with made-up clocks, and with ready answers in place of
 * passwords. The tests hand an address, an account and a second to makeAttempt and compare or
 * count the outcomes. They share one database and often one address, so the noted failures are
 * deleted before each test, while the accounts stay.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { networkOf } from "../http/clientAddress";
import type { Database } from "../storage/Database";
import { openDatabaseForTests } from "../storage/openDatabaseForTests";
import { makeAttempt } from "./attempts";

const school = "192.0.2.1";
const clara = 1;
let database: Database;

/** Accounts are numbered from 1. */
const tryOf = (address: string, user: number, second: number) => ({
  user,
  email: `${user}@example.org`,
  network: networkOf(address),
  getNow: () => new Date(second * 1000),
});
const attempt = (address: string, user: number, second: number, isRight = false) =>
  makeAttempt(database, tryOf(address, user, second), async () => isRight);
const times = <Result>(count: number, work: (place: number) => Promise<Result>) =>
  Promise.all(Array.from({ length: count }, (_, place) => work(place)));
const countFailures = (outcomes: readonly string[]) => outcomes.filter((outcome) => outcome === "failed").length;

beforeAll(async () => {
  database = await openDatabaseForTests();
  // Each attempted account needs a row: for a missing one changeDataOf answers "deleted", and the
  // attempt fails without asking its check.
  await database.query(
    "INSERT INTO users (uid, email, password_hash, name) SELECT n, n || '@example.org', '', '' FROM generate_series(1, 400) n",
  );
});
beforeEach(() => database.query("DELETE FROM sign_in_failures"));
afterAll(() => database.close());

test("a class gets in together after all its typing mistakes, also into one shared account", async () => {
  // 57 mistakes give accounts 1 to 27 two failures each and 28 to 30 one, below the five that are
  // free for an account and the 300 for a network.
  await times(57, (place) => attempt(school, 1 + (place % 30), 0));
  expect(new Set(await times(30, (place) => attempt(school, 1 + place, 0, true)))).toEqual(new Set(["done"]));
  expect(new Set(await times(30, () => attempt(school, 31, 0, true)))).toEqual(new Set(["done"]));
});

test("an attempt at one account does not wait for an attempt at another from the same address", async () => {
  // Runs inside the check of the attempt at account 1. With one line for the whole address, the
  // two would wait for each other and never end.
  const checkMeanwhile = async () => (await attempt(school, 2, 0, true)) === "done";
  expect(await makeAttempt(database, tryOf(school, clara, 0), checkMeanwhile)).toBe("done");
});

test("whoever guesses at many accounts keeps only these waiting for the others at the same address", async () => {
  // Four guesses at each of 80 accounts stay below the limit for an account, so it is the 300 of
  // the network that make account 1 wait. Accounts 81 to 130 have no failure yet, and a first try
  // is free.
  await times(320, (place) => attempt(school, 1 + (place % 80), 0));
  expect(await attempt(school, clara, 0, true)).toBe("too many failures");
  expect(new Set(await times(50, (place) => attempt(school, 81 + place, 0, true)))).toEqual(new Set(["done"]));
});

// The IPv6 owners differ from the guesser in the third group, which makes another network, or only
// from the fourth on, which does not.
test.each([
  { guesser: "198.51.100.9", owner: "198.51.100.10", outcome: "done" },
  { guesser: "::ffff:198.51.100.9", owner: "::ffff:198.51.100.10", outcome: "done" },
  { guesser: "2001:db8::1", owner: "2001:db8:1::1", outcome: "done" },
  { guesser: "2001:db8::1", owner: "2001:db8::a:b:c:d:e", outcome: "too many failures" },
])("guesses from $guesser leave an attempt from $owner with: $outcome", async ({ guesser, owner, outcome }) => {
  // The sixth guess finds five failures and would have to wait until second 1, but the clock stays
  // at 0.
  expect(countFailures(await times(8, () => attempt(guesser, clara, 0)))).toBe(5);
  expect(await attempt(owner, clara, 0, true)).toBe(outcome);
});

test("guesses that arrive at several server processes together are counted together", async () => {
  // The fresh import has an underWay map of its own, so only the database can keep the guesses of
  // the two copies in order.
  vi.resetModules();
  const processes = [{ makeAttempt }, await import("./attempts")];
  const guesses = await times(16, (place) =>
    processes[place % 2]!.makeAttempt(database, tryOf(school, clara, 0), async () => false),
  );
  expect(countFailures(guesses)).toBe(5);
});

test.each([
  { accounts: 1, networks: 1, mostTries: 80 },
  { accounts: 1, networks: 3, mostTries: 240 },
  { accounts: 100, networks: 1, mostTries: 1300 },
  // Each account can be tried once in a quarter of an hour, whatever else has failed.
  { accounts: 400, networks: 1, mostTries: 1700 },
])(
  "guessing at $accounts accounts from $networks networks gets at most $mostTries tries in an hour",
  async ({ accounts, networks, mostTries }) => {
    let tries = 0;
    for (let network = 0; network < networks; network++) {
      let user = 0;
      for (let second = 0; second < 3600;) {
        const outcome = await attempt(`198.51.100.${network}`, 1 + (user++ % accounts), second);
        if (outcome === "failed") tries++;
        else second += 5;
      }
    }
    expect(tries).toBeLessThanOrEqual(mostTries);
  },
);

test("a failure expires although others follow it, and the right password clears the rest", async () => {
  // Of the failures at minutes 0 to 60, only those at 50 and 60 still count at the end. Two more
  // make four, so the right password is let through.
  for (let minute = 0; minute <= 60; minute += 10) await attempt(school, clara, minute * 60);
  await times(2, () => attempt(school, clara, 3600));
  expect(await attempt(school, clara, 3600, true)).toBe("done");
  expect(countFailures(await times(5, () => attempt(school, clara, 3600)))).toBe(5);
});

test("what failed while the clock was ahead keeps nobody out once it is right", async () => {
  const inAMonth = 30 * 24 * 3600;
  await times(5, () => attempt(school, clara, inAMonth));
  expect(await attempt(school, clara, inAMonth, true)).toBe("too many failures");
  expect(await attempt(school, clara, 0, true)).toBe("done");
});

test("an attempt that has waited for minutes clears nothing that has failed meanwhile", async () => {
  let second = 0;
  const patient = { ...tryOf(school, 2, 0), getNow: () => new Date(second * 1000) };
  let next: Promise<string> | undefined;
  await makeAttempt(database, patient, async () => {
    next = makeAttempt(database, patient, async () => true);
    second = 120;
    // The waiting attempt was made at second 0. Had it read the clock then, these failures would
    // lie two minutes ahead of it and be deleted.
    await times(5, () => attempt(school, clara, second));
    return true;
  });
  expect(await next).toBe("done");
  expect(await attempt(school, clara, second, true)).toBe("too many failures");
});
