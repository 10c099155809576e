/*
 * Checks custom programs as their creator, a member and a stranger meet them: creating, editing,
 * joining, ordering and deleting, and the scores and pictures that go with them. One backend and
 * its database last for all the tests and are never emptied. Before each test two new users are
 * made, one creates a program with a uid of its own, and the other joins it with the code that
 * came back. The helpers read these shared variables when they are called, so they work only
 * inside a test.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { APIStatus } from "../../protocol/APIStatus";
import type { MemberResult, ServerCustomProgramInfo } from "../../protocol/backendRecords";
import { MOST_DRILLS } from "../../protocol/programs";
import { LARGEST_REQUEST_BYTES } from "../../protocol/requests";
import type { UserRecord } from "../../protocol/UserRecord";
import { openBackendForTests, type BackendForTests } from "../backendForTests";
import { makePictureForTests } from "../images/makePictureForTests";
import { MOST_PROGRAMS } from "../programs/programList";
import { MOST_UNUSED_PICTURES } from "../programs/programPictures";
import { callForTests } from "./callForTests";

const { Success, DataNotFound, Restricted, InvalidInputData, UidCollision, ErrorWritingData } = APIStatus;

let backend: BackendForTests;
let creator: UserRecord;
let member: UserRecord;
let uid: string;
let code: string;
/**
 * Goes on counting through all the tests, because earlier programs stay in the database: the first
 * test has "p1", the next "p2".
 */
let programsMade = 0;

/**
 * The scoring version is the one that `result` carries too, so by default a result counts for its
 * drill.
 */
const drill = (uid: string, scoringVersion = 5) => ({ uid, customDrillString: "1", version: 5, scoringVersion });
const chapters = [
  { uid: "c1", drills: [drill("a"), drill("b")] },
  { uid: "c2", drills: [drill("c")] },
];
/**
 * The changes come last and can replace any member, even the uid.
 */
const program = (changes: object = {}) => ({ uid, version: 10, withChapters: true, chapters, ...changes });
const result = (score: number, changes: object = {}) => ({
  score,
  stars: 2,
  scoringVersion: 5,
  datetime: 9,
  ...changes,
});

/** "UID" stands for the program of the test. */
function ask<Data>(user: UserRecord, request: string, body?: unknown) {
  // Text goes out as it is, as a code to join must. Everything else becomes JSON, and a missing
  // body stays missing.
  const text = typeof body === "string" ? body : JSON.stringify(body);
  return callForTests<Data>(backend, user, "zav", request.replace("UID", uid), text);
}
const statusOf = async (...question: Parameters<typeof ask>) => (await ask(...question)).status;
const create = (user: UserRecord, changes?: object) => ask<string>(user, "POST customPrograms/new", program(changes));
/**
 * An edit needs a version above 10, the one that the program was created with, to take effect.
 */
const update = (changes: object) => statusOf(creator, "POST customPrograms/UID", program(changes));
/**
 * Read as the member, so that what is checked is what others receive and not only what the creator
 * sent.
 */
const read = async () => (await ask<object>(member, "GET customPrograms/UID")).data;
/**
 * The two ids in the query come back later as members of this user's copy of the program.
 */
const postScores = (user: UserRecord, scores: object) =>
  statusOf(user, "POST userScores/UID?scoresSyncId=7&scoresResetId=3", scores);
const listOf = async (user: UserRecord) =>
  (await ask<ServerCustomProgramInfo[]>(user, "GET customPrograms")).data!.map((entry) => entry.customProgramUid);

beforeAll(async () => void (backend = await openBackendForTests()));
// The order matters: the program needs its creator, and the member needs the code that creating it
// returns.
beforeEach(async () => {
  [creator, member] = [await backend.createUser("Nadia"), await backend.createUser("Aaron")];
  uid = `p${++programsMade}`;
  code = (await create(creator)).data!;
  await ask(member, "POST join", code);
});
afterAll(() => backend.close());

// The bodies are functions because the table is built before the first user or program exists.
test.each([
  { request: "GET customPrograms/UID", forMember: Success },
  { request: "POST customPrograms/UID", body: () => program({ version: 11 }), forMember: Restricted },
  { request: "GET customPrograms/UID/users", forMember: Restricted },
  { request: "POST customPrograms/UID/removeUsers", body: () => [String(member.uid)], forMember: Restricted },
  { request: "GET userScores/UID", forMember: Success },
  { request: "POST userScores/UID?scoresSyncId=1&scoresResetId=1", body: () => ({}), forMember: Success },
  { request: "GET userScores/UID/CREATOR", forMember: Success },
  { request: "GET scores/UID/c1/a", forMember: Success },
])("$request is $forMember for a member, and finds nothing for a stranger", async ({ request, body, forMember }) => {
  const question = [request.replace("CREATOR", String(creator.uid)), body?.()] as const;
  // A stranger gets the answer that a deleted program gives, so it does not tell them that the uid
  // is in use.
  expect(await ask(await backend.createUser(), ...question)).toEqual({ status: DataNotFound });
  expect(await statusOf(member, ...question)).toBe(forMember);
  // The refused edit carried version 11, so a 10 here shows that nothing of it was stored.
  expect(await read()).toMatchObject({ version: 10 });
});

test.each([{ leaderboards: false }, { scoring: false }])("with %o only the creator sees others", async (changes) => {
  await update({ version: 11, ...changes });
  // The board, the results of somebody else and the user's own: with either setting off, the
  // member keeps only the last.
  const requests = ["GET scores/UID", `GET userScores/UID/${creator.uid}`, `GET userScores/UID/${member.uid}`];
  const askAll = (user: UserRecord) => Promise.all(requests.map((request) => statusOf(user, request)));
  expect(await askAll(member)).toEqual([Restricted, Restricted, Success]);
  expect(await askAll(creator)).toEqual([Success, Success, Success]);
});

test("a program comes back as it was sent, but for what belongs to the server and to each user", async () => {
  // All six members belong to the server or to each user, so what the client claims for them must
  // be overwritten.
  const forged = {
    creator: member.uid,
    shareUID: "MINE",
    syncedVersion: 1,
    scoresSyncId: -1,
    scoresResetId: 99,
    memberSince: 1,
  };
  const sent = { version: 11, name: "\0 \ud800 <b>𝄞 \\u00e9", ...forged, "later\0": [{ key: 1e300 }] };
  // An empty upload is enough to store the ids 7 and 3 for the member.
  await postScores(member, {});
  expect(await update(sent)).toBe(Success);
  // The time of joining is set by the server, so the test has to ask for it.
  const [{ memberSince }] = (await ask<[ServerCustomProgramInfo]>(member, "GET customPrograms")).data!;
  const known = { scoresSyncId: 7, scoresResetId: 3, memberSince };
  const own = { creator: creator.uid, shareUID: code, syncedVersion: 11, ...known };
  // Compared as text, so that the order of the members counts as well. The server's values stand
  // where the forged ones stood.
  expect(JSON.stringify(await read())).toBe(JSON.stringify(program({ ...sent, ...own })));
});

test("the largest program that the editor makes comes back whole", async () => {
  const largest = { ...drill("a"), customDrillString: "4|drillConfig=".padEnd(30_000, "eyJ0ZW1wbyI6NDJ9") };
  // 400 drills of 30,000 characters each make about 12 million characters in one request.
  const chapters = Array.from({ length: 20 }, (_, place) => ({ uid: `c${place}`, drills: Array(20).fill(largest) }));
  expect(await update({ version: 11, chapters })).toBe(Success);
  expect(await read()).toMatchObject({ chapters });
});

// Each limit is passed closely: 20 chapters were accepted above, so 21 is the first number too
// many, and the three drills of the chapters come on top of `MOST_DRILLS`.
test.each([
  { fault: "the uid of the quick drills", changes: { uid: "0" } },
  { fault: "a uid that names a request", changes: { uid: "new" } },
  { fault: "an odd uid", changes: { uid: "../a" } },
  { fault: "the mark of deletion", changes: { version: -6 } },
  { fault: "an absurd version", changes: { version: 1e300 } },
  { fault: "an odd drill uid", changes: { drills: [drill("__proto__")] } },
  { fault: "an absurd scoring version", changes: { drills: [drill("a", 0.5)] } },
  { fault: "a chapter that is none", changes: { chapters: [null] } },
  { fault: "too many chapters", changes: { chapters: Array(21).fill(chapters[1]) } },
  { fault: "too many drills", changes: { drills: Array(MOST_DRILLS).fill(drill("a")) } },
  { fault: "deep nesting", changes: { name: JSON.parse("[".repeat(50) + "]".repeat(50)) as unknown } },
])("a program with $fault is refused", async ({ changes }) => {
  expect(await create(creator, { uid: "refused", ...changes })).toEqual({ status: InvalidInputData });
  // A newer version, so that the refusal is not just an old edit being passed over.
  expect(await update({ version: 11, ...changes })).toBe(InvalidInputData);
});

test("the highest version wins, in whatever order and by whichever request the edits arrive", async () => {
  const versions = [14, 19, 11, 17, 12, 13];
  // An edit that loses to a higher version still answers Success. It is out of date, not wrong.
  expect(await Promise.all(versions.map((version) => update({ version, name: version })))).toEqual(
    versions.map(() => Success),
  );
  // Creating a program that the user already has returns its code. With version 10 against the
  // stored 19 it changes nothing.
  expect(await create(creator)).toEqual({ status: Success, data: code });
  // An equal version does not replace the stored one, so the name stays 19.
  await update({ version: 19, name: "another" });
  expect(await read()).toMatchObject({ version: 19, name: 19 });
  expect(await create(creator, { version: 20 })).toEqual({ status: Success, data: code });
  expect(await read()).toMatchObject({ version: 20 });
});

test("of users who want the same uid one gets it, and each app has uids and codes of its own", async () => {
  const answers = await Promise.all([creator, member].map((user) => create(user, { uid: "wanted" })));
  // One answer of each kind, whichever user was faster.
  expect(new Set(answers.map(({ status }) => status))).toEqual(new Set([Success, UidCollision]));
  expect(await callForTests(backend, member, "kiv", "POST join", code)).toEqual({ status: DataNotFound });
  // The same uid as the program of the test, sent by somebody else, is free in the other app.
  const inKivrel = await callForTests(backend, member, "kiv", "POST customPrograms/new", JSON.stringify(program()));
  expect(inKivrel.status).toBe(Success);
});

test("a deleted program stays deleted, and nobody takes its place", async () => {
  expect(await statusOf(await backend.createUser(), "DELETE customPrograms/UID")).toBe(DataNotFound);
  expect(await statusOf(creator, "DELETE customPrograms/UID")).toBe(Success);
  // The uid stays taken after the deletion. Its creator is told Restricted, while anybody else
  // sees an ordinary collision.
  expect(await create(creator, { version: 11 })).toEqual({ status: Restricted });
  expect(await create(member)).toEqual({ status: UidCollision });
  expect([await update({ version: 11 }), await statusOf(member, "POST join", code)]).toEqual([
    DataNotFound,
    DataNotFound,
  ]);
  expect([await listOf(creator), await listOf(member)]).toEqual([[], []]);
});

test.each([
  { way: "leaves", go: () => ask(member, "DELETE customPrograms/UID") },
  {
    way: "is removed",
    // The creator is on the list too, and must keep the program all the same.
    go: () => ask(creator, "POST customPrograms/UID/removeUsers", [creator.uid, member.uid, 1].map(String)),
  },
])("a member who $way loses the program and the scores, and can type the code again", async ({ go }) => {
  await postScores(member, { a: result(100) });
  expect(await go()).toEqual({ status: Success });
  expect([await listOf(creator), await listOf(member)]).toEqual([[uid], []]);
  // Blanks, a hyphen, small letters and a line break around the code make no difference.
  expect(await statusOf(member, "POST join", ` ${code.slice(0, 4)}-${code.slice(4).toLowerCase()}\n`)).toBe(Success);
  // Joining again starts without results: the earlier 100 was deleted, not hidden.
  expect((await ask(member, "GET userScores/UID")).data).toEqual({});
});

test("an order never changes who has what, and later programs go to its end", async () => {
  for (const uid of ["z", "y"]) await create(member, { uid });
  await create(creator, { uid: "foreign" });
  expect(await listOf(member)).toEqual([uid, "z", "y"]);
  // A program of somebody else and an impossible uid are passed over, and the second "y" adds
  // nothing. "x" does not exist yet, and being named here saves no place for it.
  await ask(member, "POST customPrograms/sortOrder", ["y", "foreign", "0", "y", "\0", "x"]);
  for (const uid of ["w", "x"]) await create(member, { uid });
  expect(await listOf(member)).toEqual(["y", "0", uid, "z", "w", "x"]);
  // A list that names only some programs puts those first and leaves the others in the order they
  // had.
  await ask(member, "POST customPrograms/sortOrder", ["x"]);
  expect(await listOf(member)).toEqual(["x", "y", "0", uid, "z", "w"]);
  expect(await listOf(creator)).toEqual([uid, "foreign"]);
});

test("a full list takes no more, without telling the device to delete anything", async () => {
  const collector = await backend.createUser();
  const uids = Array.from({ length: MOST_PROGRAMS + 3 }, (_, number) => `many${number}`);
  const answers = await Promise.all(uids.map((uid) => create(collector, { uid })));
  // All are sent at once, so exactly three refusals show that requests running side by side cannot
  // slip past the limit together.
  expect(answers.map(({ status }) => status).filter((status) => status !== Success)).toEqual(
    Array(3).fill(ErrorWritingData),
  );
  // A program that is joined needs a place just as one that is created.
  expect(await statusOf(collector, "POST join", code)).toBe(ErrorWritingData);
});

test("the programs of a user share their room, and whoever has filled it can still make it free", async () => {
  const large = Array.from({ length: 16 }, (_, place) => `large${place}`);
  for (const uid of large) await create(creator, { uid });
  // From before there was a limit. The database packs the blanks into little.
  await backend.database.query("UPDATE programs SET content = rpad(content, $2) WHERE program_uid = ANY ($1::text[])", [
    large,
    LARGEST_REQUEST_BYTES + 500_000,
  ]);
  expect(await create(creator, { uid: "new1" })).toEqual({ status: ErrorWritingData });
  // The room is checked for edits as well, and the next line tries the same edit through the
  // request for new programs.
  expect(await update({ version: 12, name: "longer" })).toBe(ErrorWritingData);
  expect(await create(creator, { version: 12, name: "longer" })).toEqual({ status: ErrorWritingData });
  expect(await read()).not.toHaveProperty("name");
  // An edit that makes the program smaller passes although the user is still over the limit.
  // Otherwise there would be no way back under it.
  expect(await update({ version: 11, chapters: [] })).toBe(Success);
  // Older than the stored version 11, so nothing is written and its length does not matter.
  expect(await update({ version: 10, name: "late and longer" })).toBe(Success);
  // The room belongs to each user, so the member is not affected by what the creator has filled.
  expect(await create(member, { uid: "new1" })).toMatchObject({ status: Success });

  expect(await statusOf(creator, "DELETE customPrograms/large0")).toBe(Success);
  // Either program would fit by itself, but not both. Sent to two apps at the same moment, one
  // must fail, which shows that the apps share the room.
  const halfOfTheRoom = JSON.stringify(program({ uid: "new2", name: "n".repeat(5_000_000) }));
  const answers = await Promise.all(
    (["zav", "kiv"] as const).map((app) =>
      callForTests(backend, creator, app, "POST customPrograms/new", halfOfTheRoom),
    ),
  );
  expect(new Set(answers.map(({ status }) => status))).toEqual(new Set([Success, ErrorWritingData]));
});

test("a leaderboard adds up the results of the drills as they are now", async () => {
  const boardOf = async (path: string) =>
    (await ask<MemberResult[]>(member, `GET scores/UID${path}`)).data?.map((row) =>
      [row.userName, row.score, row.stars].join(" "),
    );
  // Only the 300 counts: the result of "b" is from scoring version 4 while the drill is at 5, and
  // "gone" is no drill of the program.
  await postScores(creator, { a: result(300), b: result(9000, { scoringVersion: 4 }), gone: result(9000) });
  // An older suite may have brought back an earlier state of "b". The pupil's own page still counts the result.
  await postScores(member, { a: result(100), b: result(150, { scoringVersion: 6 }), c: result(3e9) });
  // 100 + 150 + 3,000,000,000, with two stars for each of three drills. The sum is too large for a
  // 32-bit integer.
  expect(await boardOf("")).toEqual(["Aaron 3000000250 6", "Nadia 300 2"]);
  expect(await boardOf("/c1")).toEqual(["Nadia 300 2", "Aaron 250 4"]);
  // Nadia has no result that counts for "b", so she is left out and not shown with 0.
  expect(await boardOf("/c1/b")).toEqual(["Aaron 150 2"]);
  // A program with chapters needs the right chapter before the drill, so these paths lead nowhere.
  for (const path of ["/a", "/c2/a", "/c3"]) expect(await boardOf(path)).toBeUndefined();

  await update({ version: 11, withChapters: false, drills: [drill("a", 11), drill("b")] });
  // "a" now asks for scoring version 11, which empties its board without removing it. Chapters no
  // longer apply, so "c1" is not found.
  expect([await boardOf(""), await boardOf("/a"), await boardOf("/c1")]).toEqual([["Aaron 150 2"], [], undefined]);
  expect(Object.keys((await ask<object>(creator, `GET userScores/UID/${member.uid}`)).data!)).toEqual(["b"]);
  // The member's own page keeps all three results, while the creator is shown only the one that
  // still counts.
  expect(Object.keys((await ask<object>(member, "GET userScores/UID")).data!)).toHaveLength(3);
});

test("a change that arrives late takes only the results from before it", async () => {
  // The two results lie on either side of the change: time 11 is not after the `lateVersion` of
  // 11, and time 12 is.
  await postScores(creator, { a: result(300, { datetime: 11 }) });
  await postScores(member, { a: result(100, { datetime: 12 }) });
  const resultsOf = async ({ uid }: UserRecord) => (await ask<object>(creator, `GET userScores/UID/${uid}`)).data!;
  for (const { version, isLate, board } of [
    { version: 11, isLate: true, board: [{ userName: "Aaron", score: 100 }] },
    { version: 12, isLate: false, board: [] },
  ]) {
    // In the first round the scoring version equals `lateVersion`, and the result from time 12
    // survives. In the second it is 12, a change like any other, and both results stop counting,
    // although `lateVersion` is still there.
    const changed = { ...drill("a", version), lateVersion: 11 };
    expect(await update({ version, chapters: [{ uid: "c1", drills: [changed] }] })).toBe(Success);
    expect((await ask(member, "GET scores/UID")).data).toMatchObject(board);
    const results = [await resultsOf(creator), await resultsOf(member)];
    expect(results.map((scores) => Object.keys(scores))).toEqual([[], isLate ? ["a"] : []]);
  }
});

test("scores replace the earlier ones, without those that cannot be used", async () => {
  await postScores(member, { earlier: result(1) });
  // A negative score, one that is too high, six stars where five are the most, no record at all,
  // and an impossible uid.
  const faults = { a: result(-1), b: result(1e15), c: result(1, { stars: 6 }), d: null, "\0": result(1) };
  // The uid "constructor" is allowed, but it is also a name that every plain object inherits, so a
  // careless lookup would find something that nobody sent.
  const odd = result(1, { averageResponseTime: 812.5, timeBonus: "\0", more: "\ud800" });
  expect(await postScores(member, { ...faults, constructor: odd })).toBe(Success);
  const stored = Object.entries((await ask<object>(member, "GET userScores/UID")).data!);
  // One entry is left: the upload replaced "earlier", and the faulty ones were dropped. A time
  // bonus that is no number becomes 0 without costing the result.
  expect(stored).toMatchObject([["constructor", result(1, { averageResponseTime: 812.5, timeBonus: 0 })]]);
});

test("users who delete their accounts while they play each other's programs do not wait for each other", async () => {
  const users = await Promise.all(Array.from({ length: 5 }, () => backend.createUser()));
  const codes = await Promise.all(users.map(async (user, place) => (await create(user, { uid: `ring${place}` })).data));
  // Everybody joins all five programs and the creator's as well, so each deletion touches rows
  // that belong to the others.
  await Promise.all(users.flatMap((user) => [...codes, code].map((code) => ask(user, "POST join", code))));
  const play = (user: UserRecord, place: number) =>
    ask(user, `POST userScores/ring${place}?scoresSyncId=1&scoresResetId=0`, { a: result(1) });
  await Promise.all(users.flatMap((user) => users.map((_, place) => play(user, place))));
  // While the accounts go, each user uploads scores for the next one's program, the last for the
  // first one's. Those answers depend on who comes first and are not checked, but every deletion
  // must succeed.
  const [, ...answers] = await Promise.all([
    Promise.all(users.map((user, place) => play(user, (place + 1) % users.length))),
    ...users.map((user) => callForTests(backend, user, "suite", "POST user/delete")),
  ]);
  expect(answers).toEqual(users.map(() => ({ status: Success })));
  // The five had joined this program too and have disappeared from it. The member is untouched.
  expect((await ask(creator, "GET customPrograms/UID/users")).data).toEqual([
    { userUID: member.uid, userName: "Aaron" },
  ]);
});

const upload = (customImageData: string) =>
  ask<string>(creator, "POST customPrograms/customImage", { customImageData });

// The first two miss the smallest size by a single pixel: 900 by 600 is accepted in the next test.
// The last one is SVG behind a label that says PNG.
test.each([
  { picture: "too narrow", make: () => makePictureForTests(899, 600), status: InvalidInputData },
  { picture: "too low", make: () => makePictureForTests(900, 599), status: InvalidInputData },
  { picture: "vast", make: () => makePictureForTests(9000, 6000), status: APIStatus.Error },
  { picture: "SVG", make: () => Promise.resolve(`data:image/png;base64,${btoa("<svg/>")}`), status: APIStatus.Error },
])("a picture that is $picture is refused with $status", async ({ make, status }) => {
  expect(await upload(await make())).toEqual({ status });
});

test("the oldest picture that no program shows makes room for a new one", async () => {
  const picture = await makePictureForTests(900, 600);
  const ids = [(await upload(picture)).data];
  // The program now shows the first picture, which takes it out of the count of unused ones.
  await update({ version: 11, image: ids[0], customImage: true });
  // Runs once more than the limit allows, so that exactly one picture has to go.
  for (let n = 0; n <= MOST_UNUSED_PICTURES; n++) ids.push((await upload(picture)).data);
  const replies = await Promise.all(ids.map((id) => backend.fetch(`http://api.zavelin.localhost/custom/${id}`)));
  // The first picture is the oldest of all but in use, so the second is the one that is gone.
  expect(replies.map(({ status }) => status)).toEqual(ids.map((_, place) => (place === 1 ? 404 : 200)));
});
