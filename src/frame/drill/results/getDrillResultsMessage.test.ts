import { expect, test } from "vitest";
import { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { programDrillPropsForTests, programForTests } from "../../../drills/custom/programForTests";
import type { DrillProps } from "../../../drills/DrillProps";
import { getDrillResultsMessage } from "./getDrillResultsMessage";
import { getShortfall } from "./getShortfall";
import { finish } from "./resultsForTests";

const { ZAV, KIV } = AppId;
const classic = (app: AppId, drill: number): DrillProps => ({
  app,
  type: DrillMode.Classic,
  level: 1,
  chapter: 1,
  drill,
});
const intervals = classic(ZAV, 1);
const arcade: DrillProps = { app: ZAV, type: DrillMode.Arcade, drill: 1 };
const customDrill = new CustomDrill(ZAV, "2|questions=20|pointsPerAnswer=100|timeLimit=6000");
const unsaved: DrillProps = {
  ...{ app: ZAV, type: DrillMode.QuickCustomDrill },
  ...{ quickCustomDrill: customDrill, quickCustomDrillUid: "1", isUnsavedQuickCustomDrill: true },
};

function inProgram(givesStars: boolean): DrillProps {
  return programDrillPropsForTests(programForTests(["a"], { stars: givesStars, requiredStars: 0 }), "a", customDrill);
}

const perfect = { of: 32, correct: 32, averageMs: 3000 };
const threeStars = { of: 32, correct: 28, averageMs: 3000 };
const slow = { of: 32, correct: 30, averageMs: 6100 };
const poor = { of: 32, correct: 20, averageMs: 3000 };

test.each([
  { run: "a perfect first run", results: finish(intervals, perfect), says: "perfect: stars_earned 5" },
  {
    run: "a perfect run that is faster than the last",
    results: finish(intervals, perfect, { stars: 5, score: 5000 }),
    says: "making_progress: high_score_beaten",
  },
  {
    run: "a perfect run that is slower than the last",
    results: finish(intervals, perfect, { stars: 5, score: 8400 }),
    says: "perfect: stars_earned 5",
  },
  {
    run: "two wrong answers",
    results: finish(intervals, { ...perfect, correct: 30 }),
    says: "almost_perfect: stars_earned 4",
  },
  {
    run: "three stars for the first time",
    results: finish(intervals, threeStars, { stars: 2, score: 3000 }),
    says: "congratulations: required_stars_earned 3",
  },
  {
    run: "three stars once more, with more points",
    results: finish(intervals, threeStars, { stars: 3, score: 4100 }),
    says: "making_progress: high_score_beaten",
  },
  {
    run: "three stars once more, with as many points",
    results: finish(intervals, threeStars, { stars: 3, score: 4200 }),
    says: "congratulations: high_score_equaled",
  },
  { run: "good but slow", results: finish(intervals, slow), says: "almost: a_little_too_slow" },
  {
    run: "slow and wrong",
    results: finish(intervals, { ...slow, correct: 20 }),
    says: "almost: a_few_more_right_answers 3",
  },
  {
    run: "poor, but better than the last",
    results: finish(intervals, poor, { stars: 1, score: 1000 }),
    says: "making_progress: a_few_more_right_answers 3",
  },
  {
    run: "right rhythms off the beat",
    results: finish(classic(KIV, 1), { of: 8, correct: 8, averageMs: 190 }),
    says: "almost: a_little_not_precise_enough",
  },
  {
    run: "a slow rhythm dictation",
    results: finish(classic(KIV, 3), { of: 8, correct: 8, averageMs: 300_000 }),
    says: "almost: a_little_too_slow",
  },
  { run: "a first arcade run", results: finish(arcade, poor), says: "not_bad: for_a_first_time" },
  {
    run: "an arcade run as good as the best",
    results: finish(arcade, poor, { score: 4800 }),
    says: "congratulations: high_score_equaled",
  },
  { run: "a worse arcade run", results: finish(arcade, poor, { score: 9000 }), says: "great: keep_practicing" },
  { run: "an unsaved drill", results: finish(unsaved, perfect), says: "perfect: unsaved_custom_drill" },
  { run: "a few mistakes in it", results: finish(unsaved, poor), says: "great: unsaved_custom_drill" },
  {
    run: "nothing right in it",
    results: finish(unsaved, { ...poor, correct: 0 }),
    says: "keep_practicing: unsaved_custom_drill",
  },
  {
    run: "a program without stars",
    results: finish(inProgram(false), { ...perfect, of: 33 }),
    says: "great: keep_practicing",
  },
  {
    run: "a program that requires no stars",
    results: finish(inProgram(true), { of: 20, correct: 12, averageMs: 3000 }),
    says: "congratulations: stars_earned 2",
  },
  {
    run: "a single star in such a program",
    results: finish(inProgram(true), { of: 20, correct: 2, averageMs: 3000 }),
    says: "congratulations: one_star_earned 1",
  },
])("$run: $says", ({ results, says }) => {
  const { title, text, stars } = getDrillResultsMessage(results, getShortfall(results), false);
  expect(`${title}: ${text}${stars === undefined ? "" : ` ${stars}`}`.replaceAll("drcm_", "")).toBe(says);
});
