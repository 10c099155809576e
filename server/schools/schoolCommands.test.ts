import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import type { LeaderboardPage, ServerCustomProgramInfo } from "../../protocol/backendRecords";
import type { UserRecord } from "../../protocol/UserRecord";
import { asBase64, callForTests } from "../api/callForTests";
import { openBackendForTests, type BackendForTests } from "../backendForTests";
import type { Database } from "../storage/Database";
import { postgresUrlForTests } from "../storage/openDatabaseForTests";
import { runSchoolCommand } from "./schoolCommands";

let backend: BackendForTests;
let school: string;
let member: UserRecord;

const run = (line: string) => runSchoolCommand(backend.database, line.replace("SCHOOL", school).split(" "));
const reread = async ({ uid, authToken }: UserRecord) => ({ ...(await backend.signIn(uid)), authToken });

beforeAll(async () => void (backend = await openBackendForTests()));
beforeEach(async () => {
  school = (await run("create École d'Été")).split(" ").at(-1)!;
  member = await backend.createUser();
  await run(`add SCHOOL ${member.email.toUpperCase()}`);
});
afterAll(() => backend.close());

test("what is set for a school reaches its members, and can be taken back", async () => {
  const plain = { ...member, schoolUid: school, schoolName: "École d'Été" };
  await run("leaderboards SCHOOL zav-easy kiv-arcade");
  await run("home SCHOOL kiv polyrhythms classic_mode");
  expect(await reread(member)).toEqual({
    ...plain,
    easyModeSchoolLeaderboardsZav: true,
    arcadeModeSchoolLeaderboardsKiv: true,
    homeCustomizationKiv: '["polyrhythms","classic_mode"]',
  });
  await run("leaderboards SCHOOL");
  await run("home SCHOOL kiv");
  expect(await reread(member)).toEqual(plain);
  await run("create Riverside");
  expect(await run("list")).toMatch(new RegExp(`${school}  École d'Été \\(members: 1\\)[\\s\\S]*Riverside`));
});

const create = (teacher: UserRecord, uid: string) =>
  callForTests<string>(backend, teacher, "kiv", "POST customPrograms/new", JSON.stringify({ uid, version: 1 }));

async function listOf(user: UserRecord): Promise<string[]> {
  const { data } = await callForTests<ServerCustomProgramInfo[]>(backend, user, "kiv", "GET customPrograms");
  return data!.map((entry) => entry.customProgramUid).toSorted();
}

test("a program on a home is in the lists of present and later members, until they leave it", async () => {
  const [teacher, later] = [await backend.createUser(), await backend.createUser()];
  const [{ data: code }] = [await create(teacher, "a1"), await create(teacher, "b2"), await create(teacher, "c3")];
  await run(`home SCHOOL kiv cp:${code} classic_mode cp:b2 cp:a1`);
  expect(await reread(member)).toMatchObject({ homeCustomizationKiv: '["cp:a1","classic_mode","cp:b2"]' });
  expect([await listOf(member), await listOf(later)]).toEqual([["a1", "b2"], []]);

  await callForTests(backend, member, "kiv", "DELETE customPrograms/a1");
  await run(`add SCHOOL ${member.email} ${later.email} ${teacher.email}`);
  expect([await listOf(member), await listOf(later)]).toEqual([["b2"], ["a1", "b2"]]);
  await run("home SCHOOL kiv cp:a1 cp:c3");
  expect([await listOf(member), await listOf(later)]).toEqual([
    ["b2", "c3"],
    ["a1", "b2", "c3"],
  ]);
});

test("whoever is removed sees nobody's results any more, and nobody sees theirs", async () => {
  const [teacher, staying] = [await backend.createUser(), await backend.createUser()];
  for (const uid of ["d4", "e5"]) await create(teacher, uid);
  await run(`add SCHOOL ${staying.email} ${teacher.email}`);
  await run("leaderboards SCHOOL kiv-arcade");
  await run("home SCHOOL kiv cp:d4");
  await run("home SCHOOL kiv cp:e5");
  const score = { node0: 5, node1: 0, node2: 0, node3: 0, scoringVersion: 1, score: 10, datetime: 1 };
  for (const user of [member, staying])
    await callForTests(backend, user, "kiv", "POST leaderboards", asBase64([score]));
  const countOnBoard = async (user: UserRecord) => {
    const request = "GET leaderboards/5/0/0/0/1?school=1&resultsPerPage=50&page=1";
    return (await callForTests<LeaderboardPage>(backend, user, "kiv", request)).data?.entries.length;
  };
  expect([await countOnBoard(staying), await countOnBoard(member)]).toEqual([2, 2]);

  await run(`remove SCHOOL ${member.email.toUpperCase()} ${teacher.email}`);
  expect([await countOnBoard(staying), await countOnBoard(member)]).toEqual([1, undefined]);
  const lists = [await listOf(member), await listOf(staying), await listOf(teacher)];
  expect(lists).toEqual([[], ["d4", "e5"], ["d4", "e5"]]);
  await run(`add SCHOOL ${member.email}`);
  expect(await listOf(member)).toEqual(["e5"]);
});

test.runIf(postgresUrlForTests)("whoever is removed while a home is being set is not given its programs", async () => {
  await create(await backend.createUser(), "f6");
  const { database } = backend;
  const isAnybodyWaiting = () =>
    database.query("SELECT 1 FROM pg_stat_activity WHERE datname = current_database() AND wait_event_type = 'Lock'");
  let removal = Promise.resolve("");
  const transaction: Database["transaction"] = (work) =>
    database.transaction(async (queries) => {
      const result = await work(queries);
      let hasEnded = false;
      removal = run(`remove SCHOOL ${member.email}`).finally(() => (hasEnded = true));
      while (!hasEnded && (await isAnybodyWaiting()).length === 0);
      return result;
    });
  await runSchoolCommand({ ...database, transaction }, ["home", school, "kiv", "cp:f6"]);
  await removal;
  expect(await listOf(member)).toEqual([]);
});

test.each([
  { command: "add", addresses: "typo@example.org ben.example.org", reason: "no account for" },
  { command: "remove", addresses: "typo@example.org ben.example.org", reason: "no member of the school has" },
])("every wrong address is named, and then $command changes nobody", async ({ command, addresses, reason }) => {
  const other = await backend.createUser();
  const right = command === "add" ? other : member;
  const before = await reread(right);
  const named = `${reason} ${addresses.replace(" ", ", ")}.`;
  await expect(run(`${command} SCHOOL ${right.email} ${addresses}`)).rejects.toThrow(named);
  expect(await reread(right)).toEqual(before);
});

test.each([
  { line: "constructor", reason: 'no command "constructor", only list, create' },
  { line: "create", reason: "Give the school a name" },
  { line: "add SCHOOL", reason: "Give the e-mail addresses" },
  { line: "remove SCHOOL", reason: "Give the e-mail addresses" },
  { line: "home other zav easy_mode", reason: 'No school has the uid "other"' },
  { line: "home SCHOOL zav=name easy_mode", reason: "only zav, yosk, kiv" },
  { line: "home SCHOOL yosk arcade_mode easy_mode", reason: 'no section "easy_mode"' },
  { line: "home SCHOOL yosk cp:none", reason: 'No program of yosk has the uid or share code "none"' },
  { line: "leaderboards SCHOOL zav-easy kiv-easy", reason: 'no mode "kiv-easy"' },
])('"$line" says what is wrong and changes nothing', async ({ line, reason }) => {
  const before = await reread(member);
  await expect(run(line)).rejects.toThrow(reason);
  expect(await reread(member)).toEqual(before);
});
