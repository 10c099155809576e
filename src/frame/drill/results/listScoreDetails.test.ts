import { expect, test } from "vitest";
import resultsTexts from "../../../../assets/texts/en/drill_results.json";
import { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { programDrillPropsForTests, programForTests } from "../../../drills/custom/programForTests";
import type { DrillProps } from "../../../drills/DrillProps";
import { getShortfall } from "./getShortfall";
import { listScoreDetails } from "./listScoreDetails";
import { finish } from "./resultsForTests";

const classic = (app: AppId): DrillProps => ({ app, type: DrillMode.Classic, level: 1, chapter: 1, drill: 1 });

/** "label value", with a mark where the user has to do better. */
function readDetails(results: ReturnType<typeof finish>): string[] {
  return listScoreDetails(results, getShortfall(results))
    .flat()
    .map(
      ({ label, value, isCritical }) =>
        `${label.replace("drill_results_details_", "")} ${value}${isCritical ? "!" : ""}`,
    );
}

test("a slow run tells how fast it has to be, and shows no lost points as a bonus", () => {
  const results = finish(classic(AppId.ZAV), { of: 32, correct: 30, averageMs: 6100 });
  const details = readDetails(results);
  expect(details).toContain("stars 2/5!");
  expect(details).toContain("score 4,050");
  expect(details).toContain("time_bonus 0");
  expect(details).toContain("average_response_time 6.100s!");
  expect(details).toContain("time_to_earn_required_stars 6.000s");
  expect(details).not.toContain("correct_questions 30/32!");
  const [stars] = listScoreDetails(results, getShortfall(results)).flat();
  expect(stars?.explanation).toBe("drill_results_details_helpers_stars_time_limit");
});

test("a run with too many mistakes tells how many answers have to be right", () => {
  const details = readDetails(finish(classic(AppId.ZAV), { of: 32, correct: 20, averageMs: 3000 }));
  expect(details).toContain("correct_questions 20/32!");
  expect(details).toContain("questions_to_earn_required_stars 28/32");
});

// The best runs took 2000 ms and, in rhythm, were 30 ms off.
test.each([
  {
    app: AppId.ZAV,
    run: { of: 32, correct: 32, averageMs: 2500 },
    best: 8800,
    detail: "high_score_response_time 2.000s",
  },
  { app: AppId.KIV, run: { of: 8, correct: 8, averageMs: 40 }, best: 7200, detail: "high_score_precision 30ms" },
])("a perfect run of $app tells what the high score took", ({ app, run, best, detail }) => {
  expect(readDetails(finish(classic(app), run, { stars: 5, score: best }))).toContain(detail);
});

test("a run without a mistake that was too slow is not told that a slower one would have done", () => {
  const results = finish(classic(AppId.ZAV), { of: 32, correct: 32, averageMs: 6200 }, { stars: 4, score: 4500 });
  expect(readDetails(results).join()).not.toMatch("high_score_response_time");
});

test.each([AppId.ZAV, AppId.KIV])("arcade runs of %s earn neither stars nor a bonus, and explain none", (app) => {
  const arcade: DrillProps = { app, type: DrillMode.Arcade, drill: 1 };
  const results = finish(arcade, { of: 10, correct: 7, averageMs: 100 }, { score: 900 });
  const names = readDetails(results).join();
  expect(names).not.toMatch(/stars|bonus/);
  expect(names).toMatch("previous_high_score 900");
  const texts: Record<string, string> = { ...resultsTexts.all, ...resultsTexts[app] };
  const explanations = listScoreDetails(results, getShortfall(results)).flat();
  expect(explanations.map(({ explanation }) => String(texts[explanation])).join(" ")).not.toMatch(
    /star|bonus|undefined/,
  );
});

const chapters = programForTests({ one: ["a"], two: ["b"] }, { progressiveUnlocking: true });
const inChapters = (uid: string) => programDrillPropsForTests(chapters, uid, new CustomDrill(AppId.ZAV, "2"));

test.each([
  { drill: "a first chapter", props: classic(AppId.ZAV), explained: "stars" },
  { drill: "the last chapter", props: { ...classic(AppId.ZAV), level: 4, chapter: 6 }, explained: "stars_unlocked" },
  { drill: "open chapters", props: classic(AppId.ZAV), isFree: true, explained: "stars_unlocked" },
  { drill: "a program's first chapter", props: inChapters("a"), isFree: true, explained: "stars" },
  { drill: "a program's last chapter", props: inChapters("b"), explained: "stars_unlocked" },
])("the stars of a drill in $drill are explained by '$explained'", ({ props, isFree = false, explained }) => {
  SettingsStore.dispatch({ type: "SetValue", payload: { app: AppId.ZAV, key: "freeProgression", value: isFree } });
  const results = finish(props as DrillProps, { of: 32, correct: 32, averageMs: 3000 });
  const [stars] = listScoreDetails(results, getShortfall(results)).flat();
  expect(stars?.explanation).toBe(`drill_results_details_helpers_${explained}`);
});

test.each([
  { kind: "an imitation", drill: 1, best: "most_precise_answer" },
  { kind: "a reading", drill: 2, best: "minimum_precision" },
])("the best of $kind is called $best", ({ drill, best }) => {
  const results = finish({ ...classic(AppId.KIV), drill } as DrillProps, { of: 8, correct: 8, averageMs: 7 });
  expect(readDetails(results).join()).toMatch(best);
});

test.each([
  { correct: 0, farthestMs: 0, precision: "–" },
  { correct: 0, farthestMs: 12, precision: "7ms" },
  { correct: 1, farthestMs: 0, precision: "7ms" },
])("$correct right staves and a farthest tap of $farthestMs ms: $precision", ({ correct, farthestMs, precision }) => {
  const results = finish(classic(AppId.KIV), { of: 8, correct, averageMs: 7 });
  results.stats.maximumResponseTime = farthestMs;
  expect(readDetails(results)).toContain(`average_precision ${precision}`);
});
