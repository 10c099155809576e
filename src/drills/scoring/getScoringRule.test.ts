import { expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { createDrillStats } from "../../core/stores/DrillStats";
import { KIVDrillType } from "../../core/KIVDrillType";
import { DrillConfig } from "../rhythm/DrillConfig";
import { CustomDrill } from "../custom/CustomDrill";
import { programDrillPropsForTests, programForTests } from "../custom/programForTests";
import type { DrillProps } from "../DrillProps";
import { getDrill } from "../getDrill";
import { getScoringRule } from "./getScoringRule";
import { scoreRun } from "./scoring";

const { ZAV, KIV, YOSK } = AppId;

interface Run {
  of: number;
  correct: number;
  averageMs: number;
}

function score(props: DrillProps, { of, correct, averageMs }: Run, config?: DrillConfig) {
  const stats = createDrillStats(props.app);
  Object.assign(stats, { numberOfQuestions: of, numberOfCorrectQuestions: correct, averageResponseTime: averageMs });
  scoreRun(stats, getScoringRule({ ...props, drillType: getDrill(props).type }, of, config));
  const { stars, timeBonus } = stats;
  return { stars, timeBonus, score: stats.score };
}

const classic = (app: AppId, level: number, chapter: number, drill: number): DrillProps => ({
  ...{ app, type: DrillMode.Classic, level, chapter, drill },
});
const melodicInterval = classic(ZAV, 1, 1, 3);

test.each([
  { run: "perfect and fast", of: 32, correct: 32, averageMs: 1500, stars: 5, timeBonus: 2500, score: 7300 },
  { run: "two wrong answers", of: 32, correct: 30, averageMs: 3000, stars: 4, timeBonus: 0, score: 4500 },
  { run: "exactly on the limit", of: 32, correct: 32, averageMs: 4000, stars: 5, timeBonus: 0, score: 4800 },
  { run: "one wrong answer, but slow", of: 32, correct: 31, averageMs: 4500, stars: 2, timeBonus: -600, score: 4050 },
  {
    run: "too many wrong answers, and slow",
    of: 32,
    correct: 20,
    averageMs: 9000,
    stars: 1,
    timeBonus: 0,
    score: 3000,
  },
  { run: "a short drill", of: 12, correct: 10, averageMs: 3000, stars: 3, timeBonus: 0, score: 4000 },
  { run: "a long drill", of: 36, correct: 31, averageMs: 3000, stars: 3, timeBonus: 0, score: 4030 },
])("ear training, $run: $stars stars, $score points", ({ run: _run, of, correct, averageMs, ...result }) => {
  expect(score(melodicInterval, { of, correct, averageMs })).toEqual(result);
});

test.each([
  { drill: "interval spelling", place: [1, 1, 1], limitMs: 6000 },
  { drill: "old intervals for speed", place: [2, 8, 5], limitMs: 3000 },
  { drill: "scale spelling", place: [3, 1, 1], limitMs: 14_000 },
  { drill: "short dictation", place: [3, 5, 4], limitMs: 24_000 },
  { drill: "long dictation", place: [3, 6, 1], limitMs: 40_000 },
  { drill: "treble clef, third new note", app: YOSK, place: [1, 1, 3], limitMs: 2000 },
  { drill: "treble clef, all notes", app: YOSK, place: [1, 1, 9], limitMs: 1800 },
  { drill: "far notes, first half", app: YOSK, place: [1, 4, 5], limitMs: 1800 },
  { drill: "one key signature", app: YOSK, place: [1, 3, 12], limitMs: 2000 },
  { drill: "mixed key signatures", app: YOSK, place: [3, 9, 13], limitMs: 2400 },
] as const)("$drill: the bonus begins below $limitMs ms", ({ app = ZAV, place, limitMs }) => {
  const run = { of: 48, correct: 48 };
  const [level, chapter, drill] = place;
  const props = classic(app, level, chapter, drill);
  expect(score(props, { ...run, averageMs: limitMs })).toMatchObject({ stars: 5, timeBonus: 0 });
  expect(score(props, { ...run, averageMs: limitMs - 100 })).toMatchObject({ stars: 5, timeBonus: 100 });
  expect(score(props, { ...run, averageMs: limitMs + 1 }).stars).toBe(2);
});

test("reading drills count every answer the same, whatever their length", () => {
  const props = classic(YOSK, 1, 1, 2);
  expect(score(props, { of: 48, correct: 45, averageMs: 1900 })).toEqual({ stars: 4, timeBonus: 0, score: 4500 });
  expect(score(props, { of: 32, correct: 25, averageMs: 1900 })).toEqual({ stars: 2, timeBonus: 0, score: 2500 });
});

test("the easy mode is patient", () => {
  const easy = { app: ZAV, type: DrillMode.Easy, chapter: 1, drill: 1 } as const;
  expect(score(easy, { of: 24, correct: 19, averageMs: 7500 })).toEqual({ stars: 3, timeBonus: 0, score: 3800 });
  expect(score(easy, { of: 24, correct: 24, averageMs: 7500 })).toEqual({ stars: 5, timeBonus: 500, score: 5300 });
});

test.each([17, 20])("an arcade run with %i of 20 is worth all its answers, and nothing more", (correct) => {
  const arcade = { type: DrillMode.Arcade, drill: 1 } as const;
  const run = { of: 20, correct, averageMs: 100 };
  expect(score({ app: ZAV, ...arcade }, run)).toEqual({ stars: 0, timeBonus: 0, score: 3000 });
  const config = DrillConfig.getDefaultArcadeConfig(KIVDrillType.RhythmReading);
  expect(score({ app: KIV, ...arcade }, run, config)).toEqual({ stars: 0, timeBonus: 0, score: 2000 });
});

const imitation = classic(KIV, 1, 1, 1);
const dictation = classic(KIV, 1, 1, 3);

test.each([
  // No wrong answer is allowed for four stars.
  {
    drill: imitation,
    correct: 7,
    averageMs: 40,
    stars: 3,
    timeBonus: 0,
    score: 4200,
    changes: { maxWrongAnswers_3stars: 1 },
  },
  { drill: imitation, correct: 8, averageMs: 40, stars: 5, timeBonus: 2200, score: 7000 },
  { drill: imitation, correct: 8, averageMs: 170, stars: 2, timeBonus: -600, score: 4200 },
  {
    drill: imitation,
    correct: 8,
    averageMs: 170,
    stars: 5,
    timeBonus: 0,
    score: 4800,
    changes: { forcedTimeLimit: false },
  },
  // 3456 ms below the limit, at 10 points a second.
  {
    drill: dictation,
    correct: 8,
    averageMs: 20_544,
    stars: 5,
    timeBonus: 35,
    score: 4835,
    changes: { bonusPoints: 10 },
  },
])(
  "rhythm, $correct of 8 at $averageMs ms: $stars stars, $score points",
  ({ drill, correct, averageMs, changes, ...result }) => {
    const config = DrillConfig.getDefaultConfig(getDrill(drill).type as KIVDrillType);
    expect(score(drill, { of: 8, correct, averageMs }, Object.assign(config, changes))).toEqual(result);
  },
);

function inProgram(customDrill: CustomDrill, requiredStars: number, givesStars = true): DrillProps {
  return programDrillPropsForTests(programForTests(["a"], { stars: givesStars, requiredStars }), "a", customDrill);
}

const quick = (customDrill: CustomDrill): DrillProps => ({
  ...{ app: customDrill.app, type: DrillMode.QuickCustomDrill },
  ...{ quickCustomDrill: customDrill, quickCustomDrillUid: "1", isUnsavedQuickCustomDrill: false },
});

const hundredPoints = new CustomDrill(ZAV, "2|questions=20|pointsPerAnswer=100|timeLimit=6000");
const patient = new CustomDrill(ZAV, "2|questions=20|pointsPerAnswer=100|timeLimit=6000|forcedTimeLimit=0");
const plain = new CustomDrill(ZAV, "2|questions=32|timeLimit=-1");
const slowRun = { of: 20, correct: 19, averageMs: 7000 };

test.each([
  { name: "slow, three stars required", props: inProgram(hundredPoints, 3), run: slowRun, result: [2, -400, 1500] },
  { name: "slow, two stars required", props: inProgram(hundredPoints, 2), run: slowRun, result: [1, -800, 1100] },
  { name: "slow, none required", props: inProgram(hundredPoints, 0), run: slowRun, result: [4, 0, 1900] },
  { name: "slow, but free to be", props: inProgram(patient, 3), run: slowRun, result: [4, 0, 1900] },
  { name: "no stars at all", props: inProgram(hundredPoints, 0, false), run: slowRun, result: [0, 0, 1900] },
  { name: "on its own", props: quick(plain), run: { of: 32, correct: 32, averageMs: 5000 }, result: [0, 1000, 5800] },
  {
    name: "a reading drill on its own",
    props: quick(new CustomDrill(YOSK, "31|clefs=2|questions=48")),
    run: { of: 48, correct: 47, averageMs: 1000 },
    result: [0, 0, 7050],
  },
])("custom drill, $name: stars, bonus and score are $result", ({ props, run, result }) => {
  const { stars, timeBonus, score: points } = score(props, run);
  expect([stars, timeBonus, points]).toEqual(result);
});

// Ten right answers of 1000 ms each.
test.each([
  { drill: "9|scales=1|pointsPerAnswer=100|bonusPointsPerMs=-1", points: 1000 + 11_000 },
  { drill: "2|pointsPerAnswer=0|bonusPointsPerMs=0|timeLimit=2000", points: 100 + 1000 },
  { drill: "2|pointsPerAnswer=-7|timeLimit=-7", points: 4800 + 5000 },
  { drill: "2|pointsPerAnswer=999|bonusPointsPerMs=999|timeLimit=999999", points: 4800 + 5 * 59_000 },
  { drill: "10|pointsPerAnswer=100|numberOfNotes=999", points: 1000 + 51_000 },
])("the values of $drill are brought into range", ({ drill, points }) => {
  expect(score(quick(new CustomDrill(ZAV, drill)), { of: 10, correct: 10, averageMs: 1000 }).score).toBe(points);
});

test.each([
  { type: KIVDrillType.RhythmReading, points: 500 + 5 * 400 },
  { type: KIVDrillType.RhythmDictations, points: 500 + 5 * 180 },
])("the values of a custom rhythm drill of type $type are brought into range", ({ type, points }) => {
  const drill = new CustomDrill(KIV, type);
  const config = Object.assign(drill.getDrillConfig(), { pointsPerAnswer: -1, bonusPoints: 0, timeLimit: Infinity });
  expect(score(quick(drill), { of: 10, correct: 10, averageMs: 100 }, config).score).toBe(points);
});
