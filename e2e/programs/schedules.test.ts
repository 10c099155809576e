/*
 * Checks how programs and results travel between computers that share one backend. The seeded
 * tests leave the course of events to runSchedule. The others build a small Classroom, let a sync
 * run up to a chosen request, change something or answer that request by hand, and then let the
 * computers finish. What they compare at the end is what a user would notice: the names on a
 * shelf, the messages shown, the scores and the leaderboard. The backend and the built page are
 * made once for the whole file, while a Classroom belongs to one test and is closed after it.
 */
import { join } from "node:path";
import { afterAll, beforeAll, beforeEach, describe, expect, onTestFinished, test, vi } from "vitest";
import { APIStatus } from "../../protocol/APIStatus";
import { openBackendForTests, type BackendForTests } from "../../server/backendForTests";
import { User } from "../../src/core/stores/User";
import { createChance } from "../../src/core/utils/chance";
import { buildProgram, type Program } from "../devices/DeviceForTests";
import { seeds } from "../devices/seeds";
import { Classroom, type Computer } from "./Classroom";
import type { Page } from "./pageForTests";
import { runSchedule } from "./runSchedule";

/**
 * Both are undefined while the tests are being registered, so they may be read only inside hooks
 * and test bodies.
 */
let backend: BackendForTests;
let program: Program<Page>;
beforeAll(async () => {
  const pageFile = join(import.meta.dirname, "pageForTests.ts");
  [backend, program] = await Promise.all([openBackendForTests(), buildProgram<Page>(pageFile)]);
});
// The result of close is returned, so that Vitest waits for it if it is a promise.
afterAll(() => backend.close());
// Refused and vanished programs are reported there.
beforeEach(() => void vi.spyOn(console, "error").mockReturnValue());

// Each seed is a test of its own with the seed in its title, so a failing schedule can be found
// again by its number.
test.each(seeds)("a creator and a member on a bad network lose nothing and end alike: schedule %i", (seed) =>
  runSchedule(backend, program, seed),
);

describe("what chance seldom or never brings about", () => {
  // Raised before each use: the first room gets 1, the next 2. The seed therefore depends on how
  // many rooms were made before, and a test that is run alone may get another one than in a full
  // run.
  let chanceSeed = 0;

  /** Two computers of one user, the first with two programs that are not sent yet. */
  async function begin() {
    const room = new Classroom(backend, program, createChance(++chanceSeed));
    // Registered before anybody is added, so the room is closed even if a later step of the setup
    // throws.
    onTestFinished(() => room.close());
    const [first, second] = (await room.addPerson(2)).computers as [Computer, Computer];
    // Both programs exist on the first computer alone until it syncs, and the second sees them
    // only after a sync of its own.
    return { room, first, second, one: first.page.create("One"), two: first.page.create("Two") };
  }
  // Derived from begin, so that the steps in the tables below follow any change of what it
  // returns.
  type Begun = Awaited<ReturnType<typeof begin>>;

  /** A pupil with one computer, who has joined the first program and played its first drill. */
  async function beginClass() {
    const begun = await begin();
    const { room, first, one } = begun;
    // The program has to be on the server before anybody can join it by its share code.
    await first.sync();
    const person = await room.addPerson(1);
    const pupil = person.computers[0]!;
    await pupil.withNetwork(pupil.page.join(one.shareUID));
    await pupil.sync();
    // Played after the last sync, so these 700 points are still unsent when beginClass returns. A
    // test that needs them on the server has to sync the pupil once more.
    pupil.page.play(one.uid, one.drills[0]!, 700);
    // Asks through the creator's computer and turns each row into a pair: whether it is the
    // pupil's, and the score. One result of the pupil reads [[true, 700]], and an empty board
    // reads [].
    const readBoard = async () => {
      const board = await first.withNetwork(first.page.getLeaderboard(one.uid));
      return board.map(({ userUID, score }) => [userUID === person.user.uid, score]);
    };
    return { ...begun, person, pupil, readBoard };
  }

  // Gives the names in the order of the shelf. An entry without a program yields an empty array,
  // which flatMap drops, so such an entry does not show up here.
  const getNames = ({ page }: Computer) => page.readOwnShelf().flatMap(({ program }) => program?.name ?? []);

  // The first two refusals concern one program, and the sync still counts as a success. The third
  // gives no reason, and the sync reports a failure.
  test.each([
    { refusal: "as invalid", status: APIStatus.InvalidInputData, isSuccess: true },
    { refusal: "for lack of room", status: APIStatus.ErrorWritingData, isSuccess: true },
    { refusal: "without a reason", status: APIStatus.Error, isSuccess: false },
  ])("a program that is refused $refusal is kept, and holds up no other", async ({ status, isSuccess }) => {
    const { first, second } = await begin();
    // Not awaited here, because the sync cannot end before the test has answered the request at
    // which it is held.
    const outcome = first.page.sync();
    await first.syncUntil(/new/);
    await first.answerWith({ status });
    expect(await first.withNetwork(outcome)).toBe(isSuccess);
    await second.sync();
    // The refused program stays on its own computer, while the second computer has received just
    // the other one.
    expect([getNames(first), getNames(second)]).toEqual([["One", "Two"], ["Two"]]);
    expect(await first.signOutAndIn(false)).toBe(true);
  });

  test.each([
    { what: "a new program", isSentBefore: false },
    { what: "an edit", isSentBefore: true },
  ])("each version of $what that is refused is sent once, and the user hears of it", async ({ isSentBefore }) => {
    const { first, one } = await begin();
    // With this sync the renaming below is an edit of a program that the server knows. Without it,
    // the program is still new when it is refused.
    if (isSentBefore) await first.sync();
    const outcomes = [];
    // The round without a name changes nothing, so the version that was refused must not be sent a
    // second time.
    for (const newName of ["Refused", undefined, "Refused again"]) {
      if (newName) first.page.rename(one.uid, newName);
      // Matches the upload of a new program as well as that of an edit. The lookahead leaves out
      // the request for the order, which begins with the same path.
      await first.syncUntil(/POST customPrograms\/(?!sortOrder)/);
      // If the sync has ended without such a request, there is nothing to answer. That is what the
      // second round expects.
      const isSent = first.page.isSyncing();
      if (isSent) await first.answerWith({ status: APIStatus.InvalidInputData });
      await first.finishSync();
      // The messages add up over the rounds, which is why 1, 1, 2 means that the second round told
      // the user nothing.
      outcomes.push({ isSent, timesTold: first.page.snacks.length });
    }
    expect(outcomes).toEqual([
      { isSent: true, timesTold: 1 },
      { isSent: false, timesTold: 1 },
      { isSent: true, timesTold: 2 },
    ]);
  });

  test("an edit for which there was no room goes out as soon as there is some", async () => {
    const { first, second, one } = await begin();
    await first.sync();
    first.page.rename(one.uid, "Longer");
    const outcome = first.page.sync();
    // An edit goes to the program's own uid, so the pattern holds the sync at this program's
    // upload.
    await first.syncUntil(new RegExp(`POST customPrograms/${one.uid}`));
    await first.answerWith({ status: APIStatus.ErrorWritingData });
    expect(await first.withNetwork(outcome)).toBe(true);
    expect(first.page.snacks).toHaveLength(1);
    // Nothing was edited since the refusal. Unlike a version that was refused as invalid, this one
    // is sent again unchanged.
    await first.sync();
    await second.sync();
    expect(getNames(second)).toEqual(["Longer", "Two"]);
  });

  test("a result that another computer's upload has replaced is sent again before the sign-out", async () => {
    const { first, second, one } = await begin();
    await first.sync();
    await second.sync();
    first.page.play(one.uid, one.drills[0]!, 700);
    second.page.play(one.uid, one.drills[1]!, 800);
    // The second computer is held with its upload under way and knows nothing of the 700 points.
    // The first one now syncs from start to end, and then the held upload arrives after it.
    await second.syncUntil(/POST userScores/);
    await first.sync();
    await second.finishSync();
    await first.signOutAndIn(true);
    await second.sync();
    // One result for each of the two drills. A size of 1 would mean that one upload had wiped out
    // the other.
    expect(second.page.helper.getScores(one.uid).scores.size).toBe(2);
  });

  test.each([
    { when: "five minutes later", goOn: async ({ room }: Begun) => (room.nowMs += 5 * 60_000) },
    {
      when: "at the next start",
      // The page is looked up after the restart has finished, so the call goes to the page that is
      // there then.
      goOn: ({ first }: Begun) => first.restart().then(() => first.page.sendUnsentPrograms()),
    },
  ])("a result that could not be sent goes $when, wherever the user is then", async ({ goOn }) => {
    const begun = await begin();
    const { first, second, one } = begun;
    await first.sync();
    first.page.play(one.uid, one.drills[0]!, 700);
    first.isOffline = true;
    expect(await first.sync()).toBe(false);
    first.isOffline = false;
    await goOn(begun);
    // The test asks for no sync here. The upload has to come from the passing of five minutes on
    // the room's clock or from the call after the restart.
    await first.carryUntil(() => first.requests.some((request) => request.startsWith("POST userScores")));
    await second.sync();
    expect(second.page.helper.getScores(one.uid).scores.size).toBe(1);
  });

  test.each([
    { whose: "that syncs first", isFirst: true },
    { whose: "that syncs last", isFirst: false },
  ])("the user hears of a change that gave way on the computer $whose", async ({ isFirst }) => {
    const { first, second, one } = await begin();
    await first.sync();
    await second.sync();
    first.page.rename(one.uid, "Earlier");
    second.page.rename(one.uid, "Later");
    // Whoever syncs first gets a second turn, since it could not know of the other's change the
    // first time. With isFirst, the first computer sends "Earlier", the second sends "Later", and
    // the first then receives "Later".
    for (const computer of isFirst ? [first, second, first] : [second, first, second]) await computer.sync();
    expect([getNames(first)[0], getNames(second)[0]]).toEqual(["Later", "Later"]);
    // The later change wins whatever the order of the syncs, so it is the first computer's user
    // who loses something and is told.
    expect([first.page.snacks, second.page.snacks]).toEqual([["custom_program_changes_replaced"], []]);
  });

  test.each([
    { changed: "changed", isChanged: true, timesTold: 1 },
    { changed: "left alone", isChanged: false, timesTold: 0 },
  ])("a program that was $changed here and deleted elsewhere goes", async ({ isChanged, timesTold }) => {
    const { first, second, one } = await begin();
    await first.sync();
    await second.sync();
    // This edit is still unsent when the deletion arrives. It does not keep the program, but it is
    // the reason for a message.
    if (isChanged) first.page.rename(one.uid, "Newer");
    await second.page.helper.markForDeletion(one.uid);
    await second.sync();
    await first.sync();
    expect([getNames(first), first.page.snacks.length]).toEqual([["Two"], timesTold]);
  });

  test("a program that cannot be read holds up no other", async () => {
    const { first, second } = await begin();
    await first.sync();
    const outcome = second.page.sync();
    await second.syncUntil(/GET customPrograms\//);
    // The status promises success, but the data is no program. The sync must pass over it, go on
    // to the next program and still report success.
    await second.answerWith({ status: APIStatus.Success, data: "nonsense" });
    expect([await second.withNetwork(outcome), getNames(second)]).toEqual([true, ["Two"]]);
  });

  test("a program whose uid is taken goes up under another, with its place and its results", async () => {
    const { first, second, one } = await begin();
    // Kept as a copy, because the collision changes the uid of the very object that create
    // returned.
    const takenUid = one.uid;
    first.page.play(takenUid, one.drills[0]!, 700);
    await first.syncUntil(/new/);
    await first.answerWith({ status: APIStatus.UidCollision });
    await first.finishSync();
    await first.sync();
    await second.sync();
    expect(one.uid).not.toBe(takenUid);
    expect(getNames(second)).toEqual(["One", "Two"]);
    // The result was stored under the old uid, so finding 700 under the new one shows that it
    // moved along with the program.
    expect(second.page.helper.getScores(one.uid).getScore(one.drills[0]!.uid)?.score).toBe(700);
  });

  test("a program whose first upload went unanswered gets its share code", async () => {
    const { first, one } = await begin();
    await first.syncUntil(/new/);
    // The upload is left without an answer, so after the restart the computer has no share code
    // from it and must get one by the next sync.
    await first.carry(false);
    await first.restart();
    await first.sync();
    expect(first.page.helper.getCustomProgram(one.uid)?.shareUID).toHaveLength(8);
  });

  test.each([
    { story: "comes back from the server", left: ["One", "Two"], timesTold: 0 },
    { story: "was deleted elsewhere leaves the list", isDeleted: true, left: ["Two"], timesTold: 0 },
    { story: "was never sent does too, and the user hears of it", isNew: true, left: ["One", "Two"], timesTold: 1 },
  ])("a program that the database has lost and that $story", async ({ isDeleted, isNew, left, timesTold }) => {
    const { first, second, one } = await begin();
    await first.sync();
    // Made after the sync, so its one copy goes with the databases. It cannot come back, and the
    // user is told once.
    if (isNew) first.page.create("Three");
    if (isDeleted) {
      await second.sync();
      await second.page.helper.markForDeletion(one.uid);
      await second.sync();
    }
    await first.restartWithoutDatabases();
    expect([await first.sync(), getNames(first), first.page.snacks.length]).toEqual([true, left, timesTold]);
    // Counts the entries that getNames leaves out, too. A place kept for a lost program would be
    // noticed here: with two names left, the shelf must have exactly three entries.
    expect(first.page.readOwnShelf()).toHaveLength(left.length + 1);
  });

  test("a server that was restored from an earlier backup gets its programs and results again", async () => {
    const { first, second, one } = await begin();
    first.page.play(one.uid, one.drills[0]!, 700);
    await first.sync();
    await second.sync();
    // Taken from the tables directly, so that the computers still believe that their programs were
    // sent.
    for (const table of ["programs", "program_uids"]) await backend.database.query(`DELETE FROM ${table}`);
    await second.sync();
    await first.sync();
    // Emptied, the second computer can show afterwards only what the server has given it, which
    // proves that the server has everything again.
    await second.restartWithoutDatabases();
    await second.sync();
    expect([getNames(first), getNames(second)]).toEqual([
      ["One", "Two"],
      ["One", "Two"],
    ]);
    expect(second.page.helper.getScores(one.uid).getScore(one.drills[0]!.uid)?.score).toBe(700);
  });

  test.each([
    { newer: "a membership", isProgramNewer: false },
    { newer: "a program with its members", isProgramNewer: true },
  ])("$newer outlasts a backup that is older, with all results", async ({ isProgramNewer }) => {
    const { first, person, pupil, one, readBoard } = await beginClass();
    // Sends the 700 points that beginClass left unsent, so the server has had them before it loses
    // anything.
    await pupil.sync();
    // Names of tables and columns cannot be parameters in SQL and are put into the text. The uid
    // is passed as a value.
    const lose = (table: string, column: string, uid: string | number) =>
      backend.database.query(`DELETE FROM ${table} WHERE ${column} = $1`, [uid]);
    if (!isProgramNewer) await lose("program_members", "user_uid", person.user.uid);
    else for (const table of ["programs", "program_uids"]) await lose(table, "program_uid", one.uid);
    await pupil.sync();
    expect(getNames(pupil)).toEqual(["One"]);
    // Until the creator's computer has sent the program, the results are nowhere else.
    expect(await pupil.page.hasUnsentPrograms()).toBe(isProgramNewer);
    // The creator comes first: when the program itself is lost, the pupil's results have nowhere
    // to go until it is back.
    await first.sync();
    await pupil.sync();
    expect([getNames(pupil), await readBoard()]).toEqual([["One"], [[true, 700]]]);
    expect(await pupil.page.hasUnsentPrograms()).toBe(false);
  });

  test("a pupil who came back to a program after the backup keeps it, with all results", async () => {
    const { person, pupil, one, readBoard } = await beginClass();
    await pupil.page.helper.markForDeletion(one.uid);
    await pupil.sync();
    const { uid } = person.user;
    // Copied while the pupil counts as a former member, that is, between leaving and joining
    // again.
    const backup = await backend.database.query("SELECT * FROM former_members WHERE user_uid = $1", [uid]);
    await pupil.withNetwork(pupil.page.join(one.shareUID));
    await pupil.sync();
    pupil.page.play(one.uid, one.drills[0]!, 800);
    await pupil.sync();

    // Together with the insertion below, this puts the server back to the time after the pupil
    // left, while the pupil's computer has joined again and played.
    await backend.database.query("DELETE FROM program_members WHERE user_uid = $1", [uid]);
    // The rows are turned back from JSON by the table's own row type, so no column has to be named
    // here.
    await backend.database.query(
      "INSERT INTO former_members SELECT * FROM json_populate_recordset(NULL::former_members, $1)",
      [JSON.stringify(backup)],
    );
    await pupil.sync();
    expect([getNames(pupil), await readBoard()]).toEqual([["One"], [[true, 800]]]);
  });

  // The constant types keep each task a literal and let the test ask with "told" in row whether a
  // message is expected.
  test.each([
    { task: "a drill's options", wasSent: false, told: "custom_program_scores_outdated", score: 0 },
    { task: "a deletion", wasSent: false, told: "custom_program_scores_gone", score: 0 },
    { task: "a drill's options", wasSent: true, told: "custom_program_scores_outdated", score: 0 },
    { task: "a drill's texts", wasSent: false, score: 700 },
  ] as const)(
    "after $task a result in that drill (sent before: $wasSent) is worth $score points, and the pupil is told if it is gone",
    async (row) => {
      const { first, pupil, one, readBoard } = await beginClass();
      if (row.wasSent) await pupil.sync();
      // The call gives back a function that completes the change. It is called at once, so no sync
      // falls between the two halves.
      await first.page.begin(row.task, one.uid, 0, 1000)!();
      await first.sync();
      await pupil.sync();
      expect(pupil.page.snacks).toEqual("told" in row ? [row.told] : []);
      expect(pupil.page.getTotal(one.uid)).toBe(row.score);
      // A result that is gone leaves no row at all, not a row with 0 points.
      expect(await readBoard()).toEqual(row.score ? [[true, row.score]] : []);
    },
  );

  test.each([
    { who: "was removed from it", told: ["custom_program_gone"] },
    { who: "has left it here", leaves: true, told: [] },
  ])("a program goes from the computer of a pupil who $who, who then hears $told", async ({ leaves, told }) => {
    const { first, person, pupil, one } = await beginClass();
    // Leaving is the pupil's own doing and needs no message. Being removed happens on the
    // creator's computer, so the pupil has to be told.
    if (leaves) await pupil.page.helper.markForDeletion(one.uid);
    else await first.withNetwork(first.page.removeMember(one.uid, person.user));
    await pupil.sync();
    expect([getNames(pupil), pupil.page.snacks]).toEqual([[], told]);
  });

  test.each([
    {
      when: "at once",
      delayMs: 0,
      result: "what a pupil has reached goes",
      told: ["custom_program_scores_outdated"],
      score: 0,
    },
    { when: "much later", delayMs: 16 * 60_000, result: "what a pupil has reached since stays", told: [], score: 800 },
  ])("when a change of a drill can be sent $when, $result", async ({ delayMs, told, score }) => {
    const { room, first, second, pupil, one, readBoard } = await beginClass();
    await second.sync();
    await first.page.begin("a drill's options", one.uid, 0, 1000)!();
    // Puts time between the change and the result. In the second case, 16 minutes pass before the
    // 800 points are reached, so they are newer than the change although the change is sent after
    // them.
    room.nowMs += delayMs;
    pupil.page.play(one.uid, one.drills[0]!, 800);
    // The order matters: the pupil sends the result, the creator's change reaches the server after
    // it, and the pupil then learns what the change means for the score.
    for (const computer of [pupil, first, pupil, second]) await computer.sync();
    expect([pupil.page.snacks, pupil.page.getTotal(one.uid)]).toEqual([told, score]);
    expect(await readBoard()).toEqual(score ? [[true, score]] : []);
    // The creator's other computer has more to tell about the program.
    second.page.rename(one.uid, "Newer");
    for (const computer of [second, pupil]) await computer.sync();
    expect(pupil.page.getTotal(one.uid)).toBe(score);
  });

  test("a new computer whose first sync breaks off does not take its own order for the user's", async () => {
    const { first, second, two } = await begin();
    first.page.helper.moveProgram("0", two.uid);
    await first.sync();
    // The restart that follows breaks the sync off at this request, before the computer has
    // finished taking over the user's data.
    await second.syncUntil(/userScores/);
    await second.restart();
    await second.sync();
    expect(second.page.helper.getCustomProgramUIDs()).toEqual(first.page.helper.getCustomProgramUIDs());
  });

  // Only the first program was renamed, so the sync is held while fetching that one. Index 0
  // deletes this program itself, and index 1 deletes the unchanged one behind it.
  test.each([
    { when: "while it is fetched", index: 0, left: ["Two"] },
    { when: "while the one before it is fetched", index: 1, left: ["Newer"] },
  ])("a program that is deleted $when stays deleted", async ({ index, left }) => {
    const { first, second, one, two } = await begin();
    await first.sync();
    await second.sync();
    first.page.rename(one.uid, "Newer");
    await first.sync();
    await second.syncUntil(/GET customPrograms\//);
    await second.page.helper.markForDeletion([one, two][index]!.uid);
    await second.sync();
    expect(getNames(second)).toEqual(left);
  });

  test("an edit that is made during its program's upload still counts as unsent", async () => {
    const { first, one } = await begin();
    await first.syncUntil(/new/);
    // The upload is already on its way with the old name, so its success must not mark the new
    // name as sent.
    first.page.rename(one.uid, "Newer");
    // Past the end of this sync, but not of the one that the edit has asked for.
    await first.syncUntil(/user\/data/);
    expect(await first.page.hasUnsentPrograms()).toBe(true);
  });

  test("a card that is moved back while the order is on its way stays there", async () => {
    const { first, one, two } = await begin();
    await first.sync();
    first.page.helper.moveProgram(two.uid, one.uid);
    await first.syncUntil(/sortOrder/);
    await first.carry(false);
    // The same call undoes the first one: it moves "Two" to where "One" stands now, which is the
    // second place again.
    first.page.helper.moveProgram(two.uid, one.uid);
    await first.carry(true);
    await first.sync();
    expect(getNames(first)).toEqual(["One", "Two"]);
  });

  test("a program that is made and moved during a sync keeps its place", async () => {
    const { first, one } = await begin();
    await first.syncUntil(/new/);
    // The new program was not there when the sync began, so the order that the sync settles must
    // not push it from the first place.
    first.page.helper.moveProgram(first.page.create("Three").uid, one.uid);
    await first.sync();
    expect(getNames(first)).toEqual(["Three", "One", "Two"]);
  });

  test("an answer that comes after a sign-out stores nothing", async () => {
    const { first, second } = await begin();
    await first.sync();
    await second.syncUntil(/GET customPrograms\//);
    // Signing in as nobody is the sign-out. The answer to the held request comes afterwards and
    // must not fill the shelf.
    second.page.signIn(User.nobody);
    await second.finishSync();
    expect(getNames(second)).toEqual([]);
  });
});
