/*
 * Checks that the helper's memory and its database rows agree after restarts, failed writes, lost
 * lists and a sign-out. Programs are put into one helper, changed, and then read by a second
 * helper that shares only the database and the app's data. The fake IndexedDB has to be imported
 * first, because Dexie looks for the global when it loads.
 */
import "fake-indexeddb/auto";
import { afterEach, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { User } from "../../core/stores/User";
import { programForTests } from "../../drills/custom/programForTests";
import { CustomProgramHelper } from "./CustomProgramHelper";
import { clearCustomProgramsLocalData } from "./customProgramHelpers";
import { getCustomTrainingDatabase } from "./CustomTrainingDatabase";
import { getActuallyDisplayedCustomProgramUIDs } from "./displayedPrograms";
import { playForTests, programStoreForTests } from "./programStoreForTests";

const app = AppId.ZAV;
const table = getCustomTrainingDatabase().dataTable;
const make = (...uids: string[]) => programStoreForTests(uids.map((uid) => programForTests(["a"], { uid })));

/**
 * Stands for a new start of the app: the new helper has nothing in memory, so it shows only what
 * was really stored. It has its own queue too, so a test must await its writes before calling
 * this.
 */
async function restart() {
  const helper = new CustomProgramHelper(app);
  await helper.whenRead();
  return helper;
}

afterEach(() => vi.restoreAllMocks());

test("programs, results and their order are there after a restart", async () => {
  const helper = await make("p", "q");
  playForTests(helper, "a");
  // The order is 0, p, q before this. Taking q out at index 2 and putting it in at index 0 gives
  // q, 0, p.
  helper.moveProgram("q", "0");
  await helper.changeProgram("p", (program) => (program.name = "Études"));
  const restarted = await restart();
  expect(restarted.getCustomProgramUIDs()).toEqual(["q", "0", "p"]);
  expect(restarted.getCustomProgram("p")).toEqual(helper.getCustomProgram("p"));
  expect(restarted.getScores("p").getScore("a")?.score).toBe(100);
});

test("neither a deleted program nor an unreadable one is displayed, and both keep their rows", async () => {
  vi.spyOn(ErrorHandler, "onError").mockImplementation(() => {});
  await (await make("p", "q", "r")).markForDeletion("q");
  // Overwrites the program row of p only. Its uid stays in the order, but the helper holds no
  // program for it, so it is listed below and not displayed.
  await table.put({ id: "zav-customProgram_p", data: "?" });
  const helper = await restart();
  expect(getActuallyDisplayedCustomProgramUIDs(helper, User.nobody)).toEqual(["0", "r"]);
  expect(helper.getCustomProgramUIDs()).toEqual(["0", "p", "q", "r"]);
  // Three programs with two rows each, one for the program and one for its results.
  expect(await table.count()).toBe(6);
});

test.each([{ creator: 99 }, { version: -6 }])("a program with %o cannot be changed", async (fields) => {
  const helper = await programStoreForTests([programForTests([], fields)]);
  // The callback must not even run, since `changeProgram` answers false before it calls it.
  expect(await helper.changeProgram("p", () => expect.unreachable())).toBe(false);
});

test("a write that fails is reported, and made up for by the next", async () => {
  const helper = await make("p", "q");
  const onError = vi.spyOn(ErrorHandler, "onError").mockImplementation(() => {});
  // Fails once only. The uid p goes back among the unwritten ones, so the write for q below stores
  // p as well, with its new name.
  vi.spyOn(table, "bulkPut").mockRejectedValueOnce(new Error("Disk full"));
  expect(await helper.changeProgram("p", (program) => (program.name = "New"))).toBe(false);
  expect(onError).toHaveBeenCalledWith(expect.objectContaining({ display: true }));
  expect(await helper.writeCustomProgramData("q")).toBe(true);
  expect((await restart()).getCustomProgram("p")?.name).toBe("New");
});

test("programs that a damaged list no longer names are there again, and the server's order still counts", async () => {
  const store = getAppDataStore(app);
  // The program s belongs to somebody else. Once no list names it, it is not read again, whereas p
  // and q are found by their rows and their creator.
  await (await make("p", "q")).putProgram(programForTests([], { uid: "s", creator: 99 }));
  store.dispatch({ type: "ClearAllData" });
  expect((await restart()).getCustomProgramUIDs()).toEqual(["0", "p", "q"]);
  const { customPrograms, apiHelper_lastSync_customPrograms } = store.getState();
  // Equal strings mean that the repaired order does not count as a move by the user.
  expect(apiHelper_lastSync_customPrograms).toBe(customPrograms);
  expect((await restart()).getCustomProgram("q")?.name).toBe("Course");
});

test("under a new uid a program keeps its place and its results", async () => {
  const helper = await make("p", "q");
  playForTests(helper, "a");
  await helper.giveNewUID("p");
  const restarted = await restart();
  const [, uid, last] = restarted.getCustomProgramUIDs();
  // The new uid is drawn, so the test can only say that it is not p. Four rows for two programs
  // show that those under the old uid are gone.
  expect([uid === "p", last, restarted.getScores(uid!).scores.size, await table.count()]).toEqual([false, "q", 1, 4]);
});

test("a sign-out leaves nothing, not even of a write that was waiting", async () => {
  const helper = await make("p");
  playForTests(helper, "a");
  // This has to come first, because the helper takes its order from the app's data again when it
  // is cleared.
  getAppDataStore(app).dispatch({ type: "ClearAllData" });
  await clearCustomProgramsLocalData(app);
  expect([helper.getCustomProgramUIDs(), helper.getCustomProgram("p"), await table.count()]).toEqual([
    ["0"],
    undefined,
    0,
  ]);
});
