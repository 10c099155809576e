import { afterAll, beforeAll, expect, test } from "vitest";
import type { UserRecord } from "../../protocol/UserRecord";
import { callForTests } from "../api/callForTests";
import { openBackendForTests, type BackendForTests } from "../backendForTests";
import { networkOf } from "../http/clientAddress";
import { joinProgram, rejoinProgram, MOST_FAILURES_OF_NETWORK, MOST_FAILURES_OF_USER } from "./joinProgram";
import { listPrograms } from "./programList";

const wrongCode = "BBBBBBBB";
let backend: BackendForTests;
let creator: UserRecord;
let code: string;

const create = async (program: object) =>
  (await callForTests<string>(backend, creator, "zav", "POST customPrograms/new", JSON.stringify(program))).data!;

beforeAll(async () => {
  backend = await openBackendForTests();
  creator = await backend.createUser();
  code = await create({ uid: "a", version: 1 });
});
afterAll(() => backend.close());

const newUser = async () => (await backend.createUser()).uid;
const join = (user: number, typedCode: string, address: string, minute = 0) =>
  joinProgram(backend.database, { user, app: "zav", typedCode, address, getNow: () => new Date(minute * 60_000) });

test("guesses that arrive together are counted, and neither a right code nor another address clears them", async () => {
  const user = await newUser();
  expect([await join(user, wrongCode, "10.0.0.1"), await join(user, code, "10.0.0.1")]).toEqual(["not found", "done"]);
  const guesses = await Promise.all(Array.from({ length: 30 }, (_, n) => join(user, wrongCode, `10.0.0.${n}`)));
  expect(guesses.filter((outcome) => outcome === "not found")).toHaveLength(MOST_FAILURES_OF_USER - 1);
  expect(await join(await newUser(), code, "10.0.0.1")).toBe("done");
  expect(await join(user, code, "10.0.1.1", 14)).toBe("too many failures");
  expect(await join(user, code, "10.0.1.1", 16)).toBe("already a member");
});

test("what was guessed while the clock was ahead keeps nobody out once it is right", async () => {
  const user = await newUser();
  const inAMonth = 30 * 24 * 60;
  for (let n = 0; n < MOST_FAILURES_OF_USER; n++) await join(user, wrongCode, "10.0.2.1", inAMonth);
  expect(await join(user, code, "10.0.2.1", inAMonth)).toBe("too many failures");
  expect(await join(user, code, "10.0.2.1")).toBe("done");
});

test("after thousands of guesses new accounts get one each, and who types a right code still joins", async () => {
  const address = "2001:db8::1";
  const guesser = await backend.createUser();
  for (let n = 0; n < MOST_FAILURES_OF_USER; n++) await join(guesser.uid, wrongCode, address);
  // The guesses of an account outlast it.
  await callForTests(backend, guesser, "suite", "POST user/delete");
  await backend.database.query("INSERT INTO join_failures SELECT NULL, $1, $2 FROM generate_series(1, $3)", [
    networkOf(address),
    new Date(0),
    MOST_FAILURES_OF_NETWORK - MOST_FAILURES_OF_USER,
  ]);
  const joinAtSecondTry = async (from: string) => {
    const user = await newUser();
    return [await join(user, wrongCode, from), await join(user, code, from)];
  };
  expect(await joinAtSecondTry(address)).toEqual(["not found", "too many failures"]);
  expect(await joinAtSecondTry("2001:db9::1")).toEqual(["not found", "done"]);
  expect(await join(await newUser(), code, address)).toBe("done");
});

/** A member of the program "b" whose membership is newer than the backup that the server is restored from. */
interface LostMember {
  readonly user: UserRecord;
  readonly shareUID: string;
  readonly memberSince: number;
}

const lose = (...tables: ("program_members" | "programs" | "program_uids")[]) =>
  Promise.all(tables.map((table) => backend.database.query(`DELETE FROM ${table} WHERE program_uid = 'b'`)));
const remove = ({ user }: LostMember) =>
  callForTests(backend, creator, "zav", "POST customPrograms/b/removeUsers", JSON.stringify([String(user.uid)]));
const loseProgram = () => lose("programs", "program_uids");

async function joinAnew(): Promise<LostMember> {
  await loseProgram();
  const [user, shareUID] = [await backend.createUser(), await create({ uid: "b", version: 1 })];
  expect(await join(user.uid, shareUID, "10.0.3.1")).toBe("done");
  const [entry] = await listPrograms(backend.database, user.uid, "zav");
  return { user, shareUID, memberSince: entry!.memberSince! };
}

const rejoin = ({ user, shareUID, memberSince }: LostMember, known: { creator?: number; typedCode?: string } = {}) =>
  rejoinProgram(backend.database, {
    ...{ app: "zav", program: "b", user: user.uid, creator: creator.uid, typedCode: shareUID, ...known },
    memberSince,
    address: "10.0.3.1",
    getNow: () => new Date(0),
  });

test.each<{ who: string; happens?: (member: LostMember) => Promise<unknown>; outcome: string }>([
  { who: "belonged until then", outcome: "done" },
  {
    who: "had left",
    happens: ({ user }) => callForTests(backend, user, "zav", "DELETE customPrograms/b"),
    outcome: "not found",
  },
  { who: "had been removed", happens: remove, outcome: "not found" },
  {
    who: "had been removed and has typed the code again",
    happens: async (member) => [await remove(member), await join(member.user.uid, member.shareUID, "10.0.3.1")],
    outcome: "done",
  },
  {
    who: "had left before and has typed the code again since the backup",
    happens: ({ user, memberSince }) =>
      backend.database.query("INSERT INTO former_members VALUES ('zav', 'b', $1, $2)", [user.uid, memberSince - 1]),
    outcome: "done",
  },
  { who: "has a program that was deleted", happens: () => lose("programs"), outcome: "not found" },
  { who: "has a program that the server has lost", happens: loseProgram, outcome: "not yet" },
  {
    who: "has a program that was lost, and has another code since",
    happens: async ({ shareUID }) => [await loseProgram(), await create({ uid: "b", version: 2, shareUID })],
    outcome: "done",
  },
])("whoever $who asks to belong again: $outcome", async ({ happens, outcome }) => {
  const member = await joinAnew();
  await happens?.(member);
  await lose("program_members");
  expect(await rejoin(member)).toBe(outcome);
});

test("nobody is led into a stranger's program that has taken the uid, or gets into one by guessing", async () => {
  const member = await joinAnew();
  await lose("program_members");
  expect(await rejoin(member, { creator: creator.uid + 1 })).toBe("not yet");
  const guesses = Array.from({ length: MOST_FAILURES_OF_USER }, () => rejoin(member, { typedCode: wrongCode }));
  expect(new Set(await Promise.all(guesses))).toEqual(new Set(["not found"]));
  expect(await rejoin(member)).toBe("not yet");
});

test("the page of an invitation tells nothing about whether its code is in use, and repeats nothing else", async () => {
  const open = (written: string) => backend.fetch(`http://zavelin.localhost/join/${written}`);
  const [known, unknown] = [await (await open(code)).text(), await (await open(wrongCode)).text()];
  expect(known.replace(`>${code}<`, `>${wrongCode}<`)).toBe(unknown);
  const forged = await open("Call-555-0100");
  expect(forged.status).toBe(404);
  expect(await forged.text()).not.toContain("555-0100");
});
