/*
 * Plays the questions of replacePassword with prepared answers and judges the result mainly by
 * what signs in afterwards. The tests share one account, whose password the second test changes
 * for good, so the refusals, which sign in with the old one, have to come before it.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import type { Database } from "../storage/Database";
import { openDatabaseForTests } from "../storage/openDatabaseForTests";
import { createAccount, signIn } from "./accounts";
import { replacePassword } from "./replacePassword";
import { createToken, findStanding } from "./tokens";

const visitor = { email: "ada@example.org", password: "the forgotten one", address: "127.0.0.1" };
const getNow = () => new Date();

let database: Database;
let user: number;

beforeAll(async () => {
  database = await openDatabaseForTests();
  user = await createAccount(database, visitor, "Ada", getNow);
});
afterAll(() => database.close());

/**
 * Each question takes the next answer, whatever it asks, so the answers stand in the order
 * address, password, repetition, sign-out.
 */
const replace = (...answers: string[]) => replacePassword(database, () => Promise.resolve(answers.shift()!), true);

test.each([
  { wrong: "an address without an account", answers: ["eda@example.org"], reason: "No account has" },
  { wrong: "a short password", answers: [visitor.email, "do re m"], reason: "at least 8 characters" },
  { wrong: "a slip", answers: [visitor.email, "do re mi fa", "do re mi fs"], reason: "not the same" },
])("$wrong changes nothing", async ({ answers, reason }) => {
  await expect(replace(...answers)).rejects.toThrow(reason);
  // The old password still opens the account, so the refusal came before a new one was stored.
  expect(await signIn(database, visitor, getNow)).toBe(user);
});

test("a new password takes the place of a forgotten one", async () => {
  await replace(" Ada@Example.org", "do re mi fa", "do re mi fa", "");
  await expect(signIn(database, visitor, getNow)).rejects.toThrow("The password is not right");
  expect(await signIn(database, { ...visitor, password: "do re mi fa" }, getNow)).toBe(user);
});

test.each([
  { answer: "", standing: "signed in" },
  { answer: "No", standing: "signed in" },
  { answer: " Yes", standing: "signed out" },
  { answer: "y", standing: "signed out" },
])('after the answer "$answer", devices are $standing', async ({ answer, standing }) => {
  // Issued before the replacement: only a yes may end it, while the token made afterwards is valid
  // either way.
  const token = await createToken(database, user);
  await replace(visitor.email, "do re mi fa", "do re mi fa", answer);
  expect(await findStanding(database, user, token)).toBe(standing);
  expect(await findStanding(database, user, await createToken(database, user))).toBe("signed in");
});

test("a script is asked nothing that it may not know", async () => {
  const answers = [visitor.email, "do re mi fa", "do re mi fa"];
  // A fourth question would find no answer left and fail the test.
  const ask = () => Promise.resolve(answers.shift() ?? expect.unreachable());
  expect(await replacePassword(database, ask, false)).toContain("valid from now on");
});
