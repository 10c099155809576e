/*
 * Checks the leaderboard requests from uploaded scores through to the pages and ranks that users
 * read back. One backend serves all the tests, and the score and size tables are emptied before
 * each, so a test makes its own users and starts with empty boards. The helpers send requests for
 * one board of the app "zav", and a user's flag for taking part is set before their scores go in.
 * The store itself is queried only for what the pages cannot show, such as the sizes of 40 boards
 * at once.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { APIStatus } from "../../protocol/APIStatus";
import type { LeaderboardEntry, LeaderboardPage } from "../../protocol/backendRecords";
import type { UserRecord } from "../../protocol/UserRecord";
import { openBackendForTests, type BackendForTests } from "../backendForTests";
import { boardModes } from "../leaderboards/boards";
import { MOST_BOARDS } from "../leaderboards/scores";
import { addMembers, createSchool, setSchoolBoards } from "../schools/schools";
import { asBase64, callForTests } from "./callForTests";

let backend: BackendForTests;

beforeAll(async () => void (backend = await openBackendForTests()));
beforeEach(() => backend.database.query("TRUNCATE leaderboard_scores, leaderboard_sizes"));
afterAll(() => backend.close());

/**
 * The same board as the path 5/1/0/0/1 in the two requests below. Change one without the other and
 * the tests would upload to a board that they never read.
 */
const arcade = { node0: 5, node1: 1, node2: 0, node3: 0, scoringVersion: 1 };
const call = <Data>(user: UserRecord, request: string, body?: string) =>
  callForTests<Data>(backend, user, "zav", request, body);
const takePart = (user: UserRecord, flag: 0 | 1) => call(user, "POST user/leaderboardsEnabled", String(flag));
/**
 * The score is spread last, so a test can replace the board, the time or the version by naming
 * that member alone.
 */
const post = (user: UserRecord, ...scores: object[]) =>
  call(user, "POST leaderboards", asBase64(scores.map((score) => ({ ...arcade, datetime: 1, ...score }))));
const getPage = (user: UserRecord, query: string) => call<LeaderboardPage>(user, `GET leaderboards/5/1/0/0/1?${query}`);
const getRank = (user: UserRecord, of = user, school = 0) =>
  call<LeaderboardEntry>(user, `GET leaderboards/rank/${of.uid}/5/1/0/0/1?school=${school}`);
const show = ({ rank, userName, score }: LeaderboardEntry) => `${rank}. ${userName} ${score}`;

/**
 * A flag of 0 still uploads the score: it is kept, and shows once the user takes part.
 */
async function enter(name: string, score: number, datetime = 1, flag: 0 | 1 = 1): Promise<UserRecord> {
  const user = await backend.createUser(name);
  await takePart(user, flag);
  await post(user, { score, datetime });
  return user;
}

/** Page by page, with one entry on each, so that the number of pages is checked against every entry. */
async function readBoard(user: UserRecord, school = 0): Promise<string[]> {
  const pages: LeaderboardPage[] = [];
  for (;;) {
    const { status, data } = await getPage(user, `school=${school}&resultsPerPage=1&page=${pages.length + 1}`);
    // The page after the last one ends the loop: a board of three entries takes four requests.
    if (status === APIStatus.DataNotFound) break;
    pages.push(data!);
  }
  // With one entry on each page the count of pages is the count of entries, so a stored size that
  // has drifted from the real scores fails here.
  for (const { totalPages } of pages) expect(totalPages).toBe(pages.length);
  return pages.flatMap(({ entries }) => entries.map(show));
}

test("the best come first, of equal scores the earlier, and each user's rank is their place on the pages", async () => {
  // Entered one after the other and out of order, so that neither the order of arrival nor that of
  // the user numbers can pass for the right one.
  const users = [
    await enter("Late", 70, 9),
    await enter("Last", 5),
    await enter("Best", 900),
    await enter("Early", 70, 2),
  ];
  // Equal in score and in time. They must still get two different ranks, 4 and 5, and the same
  // ones on every page.
  const twins = [await enter("Twin", 30), await enter("Twin", 30)];
  const board = ["1. Best 900", "2. Early 70", "3. Late 70", "4. Twin 30", "5. Twin 30", "6. Last 5"];
  expect(await readBoard(users[0]!)).toEqual(board);
  const ranks = await Promise.all([...users, ...twins].map(async (user) => show((await getRank(user)).data!)));
  // Sorting as text puts the ranks in order only while they have one digit.
  expect(ranks.toSorted()).toEqual(board);
  // Six entries at four to a page make two pages, and the second goes on counting at rank 5.
  const { data } = await getPage(users[0]!, "school=0&resultsPerPage=4&page=2");
  expect(data).toMatchObject({ pageNumber: 2, totalPages: 2, entries: [{ rank: 5 }, { rank: 6 }] });
});

test.each([
  { sent: "a later, lower score", scores: [{ score: 1, datetime: 6 }], stays: 50 },
  { sent: "an earlier, higher score", scores: [{ score: 99, datetime: 4 }], stays: 99 },
  { sent: "an earlier, lower score", scores: [{ score: 49, datetime: 4 }], stays: 50 },
  {
    sent: "two scores in one list",
    scores: [
      { score: 70, datetime: 7 },
      { score: 60, datetime: 8 },
    ],
    stays: 70,
  },
  { sent: "a score of another version", scores: [{ score: 99, datetime: 8, scoringVersion: 2 }], stays: 50 },
  { sent: "an empty list", scores: [], stays: 50 },
  {
    sent: "a score among unusable ones",
    scores: [
      { score: 70, datetime: 6 },
      ...[{ score: 0 }, { score: 80.5 }, { score: "80" }, { score: 1e30 }, { datetime: 1e30 }, { node2: null }].map(
        (fault) => ({ score: 80, datetime: 9, ...fault }),
      ),
    ],
    stays: 70,
  },
])("after $sent the board shows $stays", async ({ scores, stays }) => {
  // The standing score is 50 at time 5. Each unusable record would bring 80 or more if its fault
  // were overlooked, which would push the 70 off the board.
  const user = await enter("Clara", 50, 5);
  expect(await post(user, ...scores)).toEqual({ status: APIStatus.Success });
  expect(await readBoard(user)).toEqual([`1. Clara ${stays}`]);
});

test("the world sees those who take part in that app, from the moment they say so", async () => {
  // Shy's 90 is uploaded while the flag is 0, and must neither show nor push Clara down to rank 2.
  const [shy, clara] = [await enter("Shy", 90, 1, 0), await enter("Clara", 50)];
  await callForTests(backend, shy, "kiv", "POST user/leaderboardsEnabled", "1");
  await callForTests(backend, shy, "kiv", "POST leaderboards", asBase64([{ ...arcade, score: 99, datetime: 1 }]));
  expect(await readBoard(shy)).toEqual(["1. Clara 50"]);
  expect(await getRank(clara, shy)).toEqual({ status: APIStatus.DataNotFound });
  expect((await getRank(clara)).data?.rank).toBe(1);
  await takePart(shy, 1);
  // Saying yes twice must count the user once: a size of 3 for two entries would fail the check of
  // the pages.
  await takePart(shy, 1);
  expect(await readBoard(shy)).toEqual(["1. Shy 90", "2. Clara 50"]);
  await takePart(clara, 0);
  expect(await readBoard(shy)).toEqual(["1. Shy 90"]);
});

test("a school's board shows all its members, to them alone, in the modes that the school has chosen", async () => {
  const { database } = backend;
  const [shy, clara] = [await enter("Shy", 90, 1, 0), await enter("Clara", 50)];
  const [rival, loner] = [await enter("Rival", 70), await enter("Loner", 60)];
  const [ours, theirs] = [await createSchool(database, "Ours"), await createSchool(database, "Theirs")];
  await addMembers(database, ours, [shy.email, clara.email]);
  await addMembers(database, theirs, [rival.email]);
  await setSchoolBoards(database, ours, boardModes);
  // This school has every mode except the one under test, so Rival is refused for the mode and
  // Loner for having no school.
  await setSchoolBoards(
    database,
    theirs,
    boardModes.filter(({ app, name }) => app !== "zav" || name !== "arcade"),
  );

  expect(await readBoard(clara, 1)).toEqual(["1. Shy 90", "2. Clara 50"]);
  // In the world Clara would be third, behind Rival and Loner. In her school only Shy's 90 is
  // ahead of her.
  expect((await getRank(clara, clara, 1)).data?.rank).toBe(2);
  expect(await getRank(clara, rival, 1)).toEqual({ status: APIStatus.DataNotFound });
  for (const outsider of [rival, loner]) {
    expect(await getPage(outsider, "school=1&resultsPerPage=50&page=1")).toEqual({ status: APIStatus.Restricted });
    expect(await getRank(outsider, shy, 1)).toEqual({ status: APIStatus.Restricted });
  }
  await callForTests(backend, shy, "suite", `POST user/leaveSchool/${ours}`);
  expect(await readBoard(clara, 1)).toEqual(["1. Clara 50"]);
});

test("the boards stay right when users upload, come, go and are deleted all at once", async () => {
  const users = await Promise.all(Array.from({ length: 8 }, () => backend.createUser()));
  const scores = Array.from({ length: 40 }, (_, node1) => ({ node1, score: 10 }));
  // All requests are under way together. Odd users send the 40 boards forwards and even ones
  // backwards, so that uploads meet on the same rows from opposite ends and would block each other
  // if the store locked them in the order received.
  const answers = await Promise.all(
    users.flatMap((user, number) => [
      takePart(user, 1),
      post(user, ...(number % 2 ? scores : scores.toReversed())),
      takePart(user, 0),
      post(user, ...scores.slice(number)),
      takePart(user, 1),
      ...(number < 3 ? [callForTests(backend, user, "suite", "POST user/delete")] : []),
    ]),
  );
  // A request that arrives after its user was deleted finds no such user.
  for (const { status } of answers) expect([APIStatus.Success, APIStatus.InvalidUser]).toContain(status);
  // Which flag was stored last is left to chance, so the five who remain say yes once more before
  // the sizes are compared.
  for (const user of users.slice(3)) await takePart(user, 1);
  expect(await backend.database.query("SELECT DISTINCT size FROM leaderboard_sizes")).toEqual([{ size: 5 }]);
  expect(await readBoard(users[7]!)).toHaveLength(5);
});

test("a user cannot fill the store with boards, and goes on improving on those that they have", async () => {
  const user = await enter("Clara", 50);
  // With node2 from 1 to 100 none of these is the board that Clara already has. That one takes up
  // a place, so six of the new ones are left out.
  const invented = Array.from({ length: MOST_BOARDS + 5 }, (_, n) => ({
    node2: 1 + (n % 100),
    node3: Math.floor(n / 100),
    score: 1,
  }));
  // The better score comes last, when the limit has been reached, and must still be stored.
  await post(user, ...invented, { score: 60 });
  expect(await backend.database.query("SELECT count(*) FROM leaderboard_scores")).toEqual([{ count: MOST_BOARDS }]);
  expect(await readBoard(user)).toEqual(["1. Clara 60"]);
});

// Each request has one fault. "[]" is plain JSON where base64 is due, and decodes to nothing.
test.each([
  { request: "GET leaderboards/5/1/0/0/1?school=0&resultsPerPage=101&page=1" },
  { request: "GET leaderboards/5/1/0/0/1?school=0&resultsPerPage=50&page=0" },
  { request: "GET leaderboards/5/1/0/0/1?school=2&resultsPerPage=50&page=1" },
  { request: "GET leaderboards/3/1/0/0/1?school=0&resultsPerPage=50&page=1" },
  { request: "GET leaderboards/5/x/0/0/1?school=0&resultsPerPage=50&page=1" },
  { request: "GET leaderboards/rank/me/5/1/0/0/1?school=0" },
  { request: "POST leaderboards", body: "[]" },
  { request: "POST leaderboards", body: asBase64({}) },
  { request: "POST user/leaderboardsEnabled", body: "true" },
])("$request with $body is bad input", async ({ request, body }) => {
  expect(await call(await backend.createUser(), request, body)).toEqual({ status: APIStatus.InvalidInputData });
});
