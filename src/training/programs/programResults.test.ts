/*
 * Plays drills and checks which results are kept, what they unlock, and what a changed drill or a
 * reset does to them. `programStoreForTests` clears the store and the app's data before it puts in
 * the test's own program, so it has to come before the first run. The assertions then read the
 * program and its scores record, which are changed in place.
 */
import "fake-indexeddb/auto";
import { afterEach, expect, test, vi } from "vitest";
import { setSnackbarProvider } from "../../core/snacks";
import { createDrillStats } from "../../core/stores/DrillStats";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { programForTests } from "../../drills/custom/programForTests";
import { getChapterCompletion, getFirstLockedChapter } from "./programProgress";
import { cleanCustomProgramScores, resetCustomProgramScores, storeStatsOnlyIfBetter } from "./programResults";
import { playForTests as play, programStoreForTests } from "./programStoreForTests";

// Runs after a failed test too, so that a faked `setTimeout` does not stay frozen for later ones.
afterEach(() => vi.useRealTimers());

// Time decides between equal points, and an equal time is no improvement: 499 ms beats 500, but 99
// points lose even at 1 ms.
test.each([
  { score: 101, ms: 900, isKept: true },
  { score: 100, ms: 499, isKept: true },
  { score: 100, ms: 500, isKept: false },
  { score: 99, ms: 1, isKept: false },
])("after 100 points in 500 ms, $score in $ms ms are kept: $isKept", async ({ score, ms, isKept }) => {
  const helper = await programStoreForTests([programForTests(["a"])]);
  play(helper, "a", 5, 100, 500);
  expect(play(helper, "a", 5, score, ms)).toBe(isKept);
});

test("chapters open one after the other, with one congratulation each", async () => {
  const program = programForTests({ one: ["a", "b", "c"], two: ["d"] }, { progressiveUnlocking: true });
  const helper = await programStoreForTests([program]);
  const scores = helper.getScores("p");
  const snacks: string[] = [];
  setSnackbarProvider({ enqueue: ({ text }) => snacks.push(text), close: () => {} });
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  for (const [uid, stars] of Object.entries({ a: 3, b: 5, c: 2 })) play(helper, uid, stars);
  // a and b have the required stars and c does not: 200 / 3 is rounded down to 66.
  expect(getChapterCompletion(program, program.chapters[0]!, scores)).toBe(66);
  expect(getFirstLockedChapter(program, scores)).toBe(2);
  // Rising scores, 200 to 203, get the repeated runs kept as well, yet a milestone that was
  // already reached must not be announced again.
  for (const [i, uid] of ["c", "c", "d", "d"].entries()) play(helper, uid, 3, 200 + i);
  expect([getFirstLockedChapter(program, scores), snacks]).toEqual([0, []]);
  vi.advanceTimersByTime(3000);
  expect(snacks).toEqual(["toast_chapter_unlocked", "toast_custom_program_finished"]);
});

test("results do not outlive the drill that they were reached in, and the user is told why", async () => {
  const before = programForTests(["a", "b", "c"]);
  const helper = await programStoreForTests([before]);
  for (const uid of ["a", "b", "c"]) play(helper, uid);
  const after = programForTests(["a", "b"]);
  after.drills[0]!.scoringVersion = 2;
  // A sync can bring back an older drill, from a device that has not heard of the last change.
  after.drills[1]!.scoringVersion = 0;
  await helper.putProgram(after);
  const snacks: string[] = [];
  setSnackbarProvider({ enqueue: ({ text }) => snacks.push(text), close: () => {} });
  const stats = { ...createDrillStats(helper.app), score: 5000 };
  // The runs were begun on `before`: a now has a higher version than was played, b a lower one,
  // and c is gone.
  const fates = [0, 1, 2].map((i) => storeStatsOnlyIfBetter(helper, "p", before.drills[i]!, stats, 0));
  expect(fates).toEqual(["refused", "kept", "refused"]);
  expect(snacks).toEqual(["custom_program_drill_updated", "custom_program_drill_gone"]);
  // b's result stays because the run above stored it again under the drill's present version.
  expect(cleanCustomProgramScores(helper, "p")).toBe(true);
  expect([[...helper.getScores("p").scores.keys()], after.scoresSyncId]).toEqual([["b"], CustomProgram.NEED_TO_SYNC]);
});

test("results and resets follow each other, whatever the clocks say", async () => {
  const tomorrow = Date.now() + 86_400_000;
  const program = programForTests(["a"], { scoresResetId: tomorrow });
  const helper = await programStoreForTests([program]);
  play(helper, "a");
  const { datetime } = helper.getScores("p").getScore("a")!;
  // The reset lies a day ahead of this clock, so the result gets a time after the reset, not the
  // real one.
  expect(datetime).toBeGreaterThan(tomorrow);
  resetCustomProgramScores(helper, "p");
  expect(program.scoresResetId).toBeGreaterThan(datetime);
  expect(helper.getScores("p").scores.size).toBe(0);
});
