import "fake-indexeddb/auto";
import { afterEach, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { programForTests } from "../../drills/custom/programForTests";
import { QuickCustomDrillsHelper } from "../../drills/custom/QuickCustomDrillsHelper";
import {
  getChaptersSource,
  getClipBoard,
  getDrillsSource,
  quickCustomDrillsSource,
  toggleClipBoard,
} from "./clipBoard";
import { checkForClipBoardIntegrity } from "./clipBoardItems";
import { getCustomTrainingDatabase } from "./CustomTrainingDatabase";
import { checkDrillForConsistency } from "./drillConsistency";
import { pasteDrillClipBoardIntoQuickCustomDrills } from "./pasteDrillClipBoardIntoQuickCustomDrills";
import {
  pasteChapterClipBoardIntoCustomProgram as pasteChapters,
  pasteDrillClipBoardIntoCustomProgram as pasteDrills,
} from "./pasteIntoCustomProgram";
import { playForTests, programStoreForTests } from "./programStoreForTests";

const app = AppId.ZAV;
const uidsOf = (items: readonly { uid: string }[]) => items.map(({ uid }) => uid).join(" ");

afterEach(() => vi.restoreAllMocks());

test.each([
  { cut: ["a", "c"], chapter: "one", after: "b", lists: ["b a c d", "e"] },
  { cut: ["b"], chapter: "one", after: "b", lists: ["a b c d", "e"] },
  { cut: ["d", "a"], chapter: "one", after: "gone", lists: ["d a b c", "e"] },
  { cut: ["a"], chapter: "two", after: undefined, lists: ["b c d", "e a"] },
])("moving $cut behind $after gives $lists", async ({ cut, chapter, after, lists }) => {
  const program = programForTests({ one: ["a", "b", "c", "d"], two: ["e"] });
  const helper = await programStoreForTests([program]);
  playForTests(helper, cut[0]!);
  toggleClipBoard(app, getDrillsSource("p", "one"), cut, true);
  await pasteDrills(helper, "p", chapter, after);
  expect(program.chapters.map(({ drills }) => uidsOf(drills))).toEqual(lists);
  expect([helper.getScores("p").scores.size, getClipBoard(app)]).toEqual([1, undefined]);
});

test.each([
  { when: "all goes well", left: "b", results: 0 },
  { when: "the target cannot be stored", fails: true, left: "a b", results: 1 },
  { when: "the source is somebody else's", creator: 99, left: "a b", results: 1 },
])("a cut into another program leaves '$left' when $when", async ({ fails, creator = 0, left, results }) => {
  const [source, target] = [programForTests(["a", "b"], { creator }), programForTests([], { uid: "q" })];
  const helper = await programStoreForTests([source, target]);
  playForTests(helper, "a");
  await helper.writeCustomProgramData("p");
  vi.spyOn(ErrorHandler, "onError").mockImplementation(() => {});
  if (fails) vi.spyOn(getCustomTrainingDatabase().dataTable, "bulkPut").mockRejectedValueOnce(new Error("Disk full"));
  toggleClipBoard(app, getDrillsSource("p"), ["a"], true);
  await pasteDrills(helper, "q");
  expect([uidsOf(source.drills), helper.getScores("p").scores.size, target.drills.length]).toEqual([left, results, 1]);
});

test("a full list takes no copy, but can be put in order", async () => {
  const helper = await programStoreForTests([programForTests(Array.from({ length: 20 }, (_, i) => `d${i}`))]);
  toggleClipBoard(app, getDrillsSource("p"), ["d0"], false);
  expect(await pasteDrills(helper, "p")).toBe("full");
  toggleClipBoard(app, getDrillsSource("p"), ["d0"], true);
  expect(await pasteDrills(helper, "p")).toEqual(["d0"]);
});

test("copied chapters and their drills all have uids of their own", async () => {
  const program = programForTests({ one: ["a", "b"], two: ["c"] });
  const helper = await programStoreForTests([program]);
  toggleClipBoard(app, getChaptersSource("p"), ["two", "one"], false);
  await pasteChapters(helper, "p", "one");
  expect(program.chapters.map(({ name }) => name.slice(8))).toEqual(["one", "two", "one", "two"]);
  expect(new Set([...program.chapters, ...program.getAllDrills()].map(({ uid }) => uid)).size).toBe(10);
});

test("a quick drill is cut into a program once, and back without its stars", async () => {
  const program = programForTests(["broken"]);
  program.drills[0]!.setCustomDrillString("?");
  const helper = await programStoreForTests([program]);
  const getQuick = () => QuickCustomDrillsHelper.getQuickCustomDrills(app);
  toggleClipBoard(app, quickCustomDrillsSource, await QuickCustomDrillsHelper.insert(app, ["2|questions=9"]), true);
  await Promise.all([pasteDrills(helper, "p"), pasteDrills(helper, "p")]);
  expect([program.drills.length, getQuick()]).toEqual([2, []]);

  toggleClipBoard(app, getDrillsSource("p"), uidsOf(program.drills).split(" "), true);
  await pasteDrillClipBoardIntoQuickCustomDrills(app);
  expect(uidsOf(program.drills)).toBe("broken");
  expect((await QuickCustomDrillsHelper.getQuickCustomDrill(app, getQuick()[0]!)).getString()).toBe("2|questions=9");
});

test("a clipboard lasts as long as its items", async () => {
  const helper = await programStoreForTests([programForTests({ one: [] })]);
  toggleClipBoard(app, getChaptersSource("p"), ["one"], false);
  await checkForClipBoardIntegrity(app);
  expect(getClipBoard(app)).toBeDefined();
  await helper.markForDeletion("p");
  await checkForClipBoardIntegrity(app);
  expect(getClipBoard(app)).toBeUndefined();
});

const limits = (four: number, three: number, two: number) =>
  `maxWrongAnswers_4stars=${four}|maxWrongAnswers_3stars=${three}|maxWrongAnswers_2stars=${two}`;

test.each([
  { rules: {}, from: "2|questions=16|score=9", to: `2|questions=16|${limits(2, 4, 8)}|forcedTimeLimit=1` },
  { rules: { requiredStars: 0 }, from: "2|questions=2", to: `2|questions=2|${limits(1, 1, 1)}` },
  { rules: { requiredStars: 0 }, from: "2|questions=4", to: `2|questions=4|${limits(1, 2, 3)}` },
  { rules: { requiredStars: 2 }, from: "2|questions=6", to: `2|questions=6|${limits(2, 4, 4)}|forcedTimeLimit=1` },
  { rules: { scoring: false }, from: `2|questions=16|${limits(1, 2, 3)}|forcedTimeLimit=0`, to: "2|questions=0" },
])("in a program with $rules, $from becomes $to", ({ rules, from, to }) => {
  const drill = new CustomProgramDrill("a", from);
  checkDrillForConsistency(app, programForTests([], rules), drill);
  expect(drill.customDrillString).toBe(to);
});

test("the star limits of a rhythm drill stay below its number of questions, and in order", () => {
  const rhythm = new CustomDrill(AppId.KIV);
  const kept = { numberOfQuestions: 8, maxWrongAnswers_4stars: 5, maxWrongAnswers_3stars: 6 };
  Object.assign(rhythm.getDrillConfig(), kept, { maxWrongAnswers_2stars: 7 });
  const drill = new CustomProgramDrill("a", rhythm.getString());
  checkDrillForConsistency(AppId.KIV, programForTests([]), drill);
  expect(drill.getCustomDrill(AppId.KIV).getDrillConfig()).toMatchObject({ ...kept, maxWrongAnswers_2stars: 6 });
});
