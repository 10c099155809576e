/*
 * Checks editing, undo and the clipboard for both kinds of list on one small program. Each test
 * starts with an empty clipboard and a fresh helper, and `chapters` and `drills` work on the same
 * program p, so a change through one shows in the other. Uids are single letters, which lets an
 * order be compared as a string.
 */
import "fake-indexeddb/auto";
import { beforeEach, expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { programForTests } from "../../drills/custom/programForTests";
import { ChapterList } from "./ChapterList";
import { getClipBoard, setClipBoard } from "./clipBoard";
import type { CustomProgramHelper } from "./CustomProgramHelper";
import { DrillList } from "./DrillList";
import type { ProgramItem, ProgramList } from "./ProgramList";
import { cleanCustomProgramScores, resetCustomProgramScores } from "./programResults";
import { playForTests, programStoreForTests } from "./programStoreForTests";

const app = AppId.ZAV;
const content = { v: ["a", "b", "c"], w: ["d"], x: [], y: ["e"], z: [] };
let helper: CustomProgramHelper;
let chapters: ChapterList;
let drills: DrillList;

beforeEach(async () => {
  setClipBoard(app, undefined);
  helper = await programStoreForTests([programForTests(content)]);
  chapters = new ChapterList(helper, "p");
  drills = new DrillList(helper, "p", "v");
});

const order = (list: ProgramList<ProgramItem>) =>
  list
    .getItems()
    .map(({ uid }) => uid)
    .join("");
/**
 * Looked up anew each time, because `replaceProgram` swaps the record.
 */
const program = () => helper.getCustomProgram("p")!;

/** As a sync does it: new records, and no results of drills that they lack. */
function replaceProgram(by = CustomProgram.fromJSON(JSON.stringify(program()), app)): void {
  // Memory changes before the first wait, so the write need not be awaited. `putProgram` keeps the
  // results, which is why they are cleaned separately.
  void helper.putProgram(by);
  cleanCustomProgramScores(helper, "p");
  // Any value but `NEED_TO_SYNC` will do: it lets a test see that an undo asks for the results to
  // be sent again.
  by.scoresSyncId = 7;
}

test("an undo restores the order and the results, also after a sync", () => {
  playForTests(helper, "d", 4);
  // Removes indexes 1 and 3. The undo inserts in ascending order, w at 1 giving vwxz and then y at
  // 3 giving vwxyz.
  const deletion = chapters.delete(["w", "y"])!;
  expect(order(chapters)).toBe("vxz");
  replaceProgram();
  expect(deletion.undo()).toBe("done");
  expect(order(chapters)).toBe("vwxyz");
  expect(helper.getScores("p").getScore("d")?.stars).toBe(4);
  expect(program().scoresSyncId).toBe(CustomProgram.NEED_TO_SYNC);
});

test("an undo brings back no result that was reset meanwhile", () => {
  playForTests(helper, "a");
  const deletion = drills.delete(["a"])!;
  // The reset makes the program's `scoresResetId` higher than the one the deletion has kept, so
  // the drill returns without its result.
  resetCustomProgramScores(helper, "p");
  deletion.undo();
  expect([order(drills), helper.getScores("p").getScore("a")]).toEqual(["abc", undefined]);
});

test("an undo doubles nothing that another device has kept", () => {
  const deletion = drills.delete(["a", "c"])!;
  // Here c lives on in chapter w, so only a is missing, and it goes back to index 0 before b.
  replaceProgram(programForTests({ v: ["b"], w: ["c"] }));
  deletion.undo();
  expect(order(drills)).toBe("ab");
});

test("drills wait for their chapter to come back", () => {
  const [ofDrill, ofChapter] = [drills.delete(["b"])!, chapters.delete(["v"])!];
  // The first undo finds no chapter v. The second brings v back with a and c, and the third, a
  // repeat of the first, puts b at index 1.
  expect([ofDrill.undo(), ofChapter.undo(), ofDrill.undo()]).toEqual(["gone", "done", "done"]);
  expect(order(drills)).toBe("abc");
});

test("neither adding nor an undo makes more chapters than the server takes", () => {
  const deletion = chapters.delete(["v"])!;
  // Four chapters are left, so 16 of the 20 calls add one and the rest do nothing.
  for (let i = 0; i < 20; i++) chapters.add("More");
  expect(deletion.undo()).toBe("full");
  expect(chapters.getItems()).toHaveLength(20);
  // Makes room: 19 chapters and the returning one are exactly 20. The refused undo has stayed
  // usable.
  chapters.delete(["z"]);
  expect(deletion.undo()).toBe("done");
});

test("what is deleted leaves the clipboard, and so do the drills of a deleted chapter", () => {
  drills.copy(["a", "b"]);
  drills.delete(["a"]);
  expect(getClipBoard(app)?.uids).toEqual(["b"]);
  chapters.delete(["v"]);
  expect(getClipBoard(app)).toBeUndefined();
});

// In the last case b is not at index 0, as if a sync had changed the list during the drag, so
// nothing moves.
test.each([
  { uid: "a", from: 0, to: 2, result: "bca" },
  { uid: "c", from: 2, to: 1, result: "acb" },
  { uid: "b", from: 0, to: 2, result: "abc" },
])("dragging $uid from $from to $to gives $result", ({ uid, from, to, result }) => {
  drills.move(uid, from, to);
  expect(order(drills)).toBe(result);
});

test("only a new name is a change", () => {
  chapters.rename("v", "Chapter v");
  expect(program().version).toBe(1);
  chapters.rename("v", "Thirds");
  expect([program().chapters[0]!.name, program().version > 1]).toEqual(["Thirds", true]);
});

test("a member can copy, and change nothing", async () => {
  replaceProgram(programForTests(content, { creator: 99 }));
  const before = JSON.stringify(program());
  // Unlike `copy`, `cut` needs an editable program, so the clipboard stays empty.
  chapters.cut(["v"]);
  expect(getClipBoard(app)).toBeUndefined();
  chapters.copy(["v"]);
  await chapters.paste();
  chapters.add("Mine");
  chapters.rename("v", "Mine");
  chapters.move("v", 0, 1);
  chapters.delete(["v"]);
  expect(JSON.stringify(program())).toBe(before);
  expect(getClipBoard(app)?.uids).toEqual(["v"]);
});
