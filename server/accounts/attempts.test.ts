import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import type { Database } from "../storage/Database";
import { openDatabaseForTests } from "../storage/openDatabaseForTests";
import { makeAttempt } from "./attempts";

const school = "192.0.2.1";
const user = 7;
let database: Database;

const attempt = (address: string, email: string, second: number, found?: number) =>
  makeAttempt(database, { email, address, now: new Date(second * 1000) }, async () => found);
const times = <Result>(count: number, work: (place: number) => Promise<Result>) =>
  Promise.all(Array.from({ length: count }, (_, place) => work(place)));

beforeAll(async () => {
  database = await openDatabaseForTests();
});
beforeEach(() => database.query("DELETE FROM sign_in_failures"));
afterAll(() => database.close());

test("a class gets in together after all its typing mistakes, also into one shared account", async () => {
  await times(57, (place) => attempt(school, `pupil ${place % 30}`, 0));
  expect(new Set(await times(30, (place) => attempt(school, `pupil ${place}`, 0, user)))).toEqual(new Set([user]));
  expect(new Set(await times(30, () => attempt(school, "class", 0, user)))).toEqual(new Set([user]));
});

test.each([
  { guesser: "198.51.100.9", owner: "198.51.100.10", outcome: user },
  { guesser: "::ffff:198.51.100.9", owner: "::ffff:198.51.100.10", outcome: user },
  { guesser: "2001:db8::1", owner: "2001:db8:0:1::1", outcome: user },
  { guesser: "2001:db8::1", owner: "2001:db8::a:b:c:d", outcome: "too many failures" },
])("guesses from $guesser leave an attempt from $owner with: $outcome", async ({ guesser, owner, outcome }) => {
  expect((await times(8, () => attempt(guesser, "clara", 0))).filter((end) => end === "failed")).toHaveLength(5);
  expect(await attempt(owner, "clara", 0, user)).toBe(outcome);
});

test("one password tried on account after account is slowed down too", async () => {
  const outcomes = await times(310, (place) => attempt(school, `account ${place}`, 0));
  expect(outcomes.filter((end) => end === "failed")).toHaveLength(300);
});

test("a failure expires although others follow it, and the right password clears the rest", async () => {
  for (let minute = 0; minute <= 60; minute += 10) await attempt(school, "clara", minute * 60);
  await times(2, () => attempt(school, "clara", 3600));
  expect(await attempt(school, "clara", 3600, user)).toBe(user);
  expect(new Set(await times(5, () => attempt(school, "clara", 3600)))).toEqual(new Set(["failed"]));
});
