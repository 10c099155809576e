import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import type { ServerCustomProgramInfo } from "../../protocol/backendRecords";
import type { UserRecord } from "../../protocol/UserRecord";
import { callForTests } from "../api/callForTests";
import { openBackendForTests, type BackendForTests } from "../backendForTests";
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

test("a program on a home is in the lists of present and later members, until they leave it", async () => {
  const [teacher, later] = [await backend.createUser(), await backend.createUser()];
  const create = (uid: string) =>
    callForTests<string>(backend, teacher, "kiv", "POST customPrograms/new", JSON.stringify({ uid, version: 1 }));
  const listOf = async (user: UserRecord) => {
    const { data } = await callForTests<ServerCustomProgramInfo[]>(backend, user, "kiv", "GET customPrograms");
    return data!.map((entry) => entry.customProgramUid).toSorted();
  };
  const [{ data: code }] = [await create("a1"), await create("b2"), await create("unpinned")];
  await run(`home SCHOOL kiv cp:${code} classic_mode cp:b2 cp:a1`);
  expect(await reread(member)).toMatchObject({ homeCustomizationKiv: '["cp:a1","classic_mode","cp:b2"]' });
  expect([await listOf(member), await listOf(later)]).toEqual([["a1", "b2"], []]);

  await callForTests(backend, member, "kiv", "DELETE customPrograms/a1");
  await run(`add SCHOOL ${later.email} ${teacher.email}`);
  expect([await listOf(member), await listOf(later)]).toEqual([["b2"], ["a1", "b2"]]);
});

test("one address without an account keeps all the others out too", async () => {
  const other = await backend.createUser();
  await expect(run(`add SCHOOL ${other.email} typo@example.org`)).rejects.toThrow("no account for typo@example.org.");
  expect(await reread(other)).toEqual(other);
});

test.each([
  { line: "constructor", reason: 'no command "constructor", only list, create' },
  { line: "create", reason: "Give the school a name" },
  { line: "add SCHOOL", reason: "Give the e-mail addresses" },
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
