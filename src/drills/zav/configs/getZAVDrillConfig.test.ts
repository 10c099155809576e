import { describe, expect, test } from "vitest";
import { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import { getPlace } from "../../classicNumbering";
import { CustomDrill } from "../../custom/CustomDrill";
import { programDrillPropsForTests, programForTests } from "../../custom/programForTests";
import type { DrillProps } from "../../DrillProps";
import { arcadeDrills, classicDrills, easyDrills } from "../../drillTable";
import { getDrill } from "../../getDrill";
import type { ZAVDrillType } from "../../ZAVDrillType";
import { getZAVDrillConfig } from "./getZAVDrillConfig";

const app = AppId.ZAV;

function getConfig(props: DrillProps) {
  const { type } = getDrill(props);
  // All fields of all types, for the tests to look at.
  return getZAVDrillConfig(type as ZAVDrillType, { ...props, drillType: type }) as unknown as Record<string, unknown>;
}

const classic = (number: number): DrillProps => ({
  app,
  type: DrillMode.Classic,
  ...getPlace(app, number),
});
const arcade = (drill: number): DrillProps => ({ app, type: DrillMode.Arcade, drill });
const easy = (chapter: number, drill: number): DrillProps => ({ app, type: DrillMode.Easy, chapter, drill });
const custom = (string: string): DrillProps => ({
  app,
  type: DrillMode.QuickCustomDrill,
  quickCustomDrill: new CustomDrill(app, string),
  quickCustomDrillUid: "1",
  isUnsavedQuickCustomDrill: true,
});

test("every drill of the suite has something to ask", () => {
  const drills = [
    ...classicDrills[app].flatMap((level, l) =>
      level.flatMap((chapter, c) => chapter.map((_, d) => classic((l + 1) * 100 + (c + 1) * 10 + d + 1))),
    ),
    ...easyDrills.flatMap((chapter, c) => chapter.map((_, d) => easy(c + 1, d + 1))),
    ...arcadeDrills[app].map((_, d) => arcade(d + 1)),
  ];
  for (const drill of drills) {
    const { intervals, chords, scales, availableMoves, keyMode } = getConfig(drill);
    const asked = intervals ?? chords ?? scales ?? availableMoves ?? [keyMode];
    expect([drill, asked]).toEqual([drill, expect.arrayContaining([expect.anything()])]);
  }
  expect(drills).toHaveLength(154 + 51 + 21);
});

test.each([
  { drill: "1.1.3, intervals", props: classic(113), questions: 32, wrong: 4, timeLimit: 4000 },
  { drill: "2.8.1, all written intervals", props: classic(281), questions: 48, wrong: 6, timeLimit: 6000 },
  { drill: "1.3.1, a written chord", props: classic(131), questions: 16, wrong: 2, timeLimit: 10_000 },
  { drill: "2.8.3, all written chords", props: classic(283), questions: 32, wrong: 4, timeLimit: 10_000 },
  { drill: "3.5.1, a dictation", props: classic(351), questions: 12, wrong: 2, timeLimit: 24_000 },
  { drill: "3.7.1, degrees", props: classic(371), questions: 36, wrong: 5, timeLimit: 4000 },
  { drill: "easy 12.1, scales", props: easy(12, 1), questions: 24, wrong: 5, timeLimit: 8000 },
  { drill: "arcade 1", props: arcade(1), questions: 0, wrong: 3, timeLimit: 0 },
  { drill: "a custom one", props: custom("2|questions=20"), questions: 20, wrong: 0, timeLimit: 6000 },
  { drill: "an endless custom one", props: custom("2"), questions: 0, wrong: 0, timeLimit: 0 },
])("how long $drill is and what it forgives", ({ props, questions, wrong, timeLimit }) => {
  expect(getConfig(props)).toMatchObject({
    totalNumberOfQuestions: questions,
    isInfinite: questions === 0,
    maxWrongAnswers: wrong,
    timeLimit,
  });
});

test("a drill of a program forgives what its program does", () => {
  const drill = new CustomDrill(app, "2|questions=20");
  const props = programDrillPropsForTests(programForTests(["a"], { requiredStars: 4 }), "a", drill);
  expect(getConfig(props)).toMatchObject({ maxWrongAnswers: 2 });
});

describe("custom drills", () => {
  const names = (items: unknown) => (items as readonly unknown[]).map(String).join(" ");

  test.each([
    { drill: "2|numbers=2,2,7|qualities=1,2,0", pool: "m3 m3 M3 M3 P8" },
    { drill: "1|numbers=2,2,7|qualities=1,2,0", pool: "m3 M3 P8" },
    { drill: "1|numbers=2,2,4|qualities=1,2,0|weights=3,1", pool: "m3 m3 m3 M3 P5" },
    // A third without a quality, a major fifth and an interval beyond the ninth.
    { drill: "1|numbers=2,4,12,4|qualities=9,2,0,0|weights=2,2,2,99", pool: "P5 P5 P5 P5 P5 P5 P5 P5" },
  ])("$drill draws from $pool", ({ drill, pool }) => {
    expect(names(getConfig(custom(drill))["intervalsWithWeight"])).toBe(pool);
  });

  test.each([
    {
      wrong: "no time between notes, an octave beyond the piano",
      drill: "2|speed=0|octave1=9|octave2=1",
      read: { speed: 125, octave1: 5, octave2: 6 },
    },
    { wrong: "unknown ways to play", drill: "2|mode=77|direction=-3", read: { mode: 1, direction: 3 } },
    { wrong: "a million questions", drill: "2|questions=1000000", read: { totalNumberOfQuestions: 100 } },
    { wrong: "a million notes", drill: "10|numberOfNotes=1000000|scale=500", read: { numberOfNotes: 13 } },
    {
      wrong: "no position left to ask",
      drill: "5|chords=0|inversions=0|excludedInversions=0,1,2",
      read: { maxInversion: 0 },
    },
    { wrong: "degrees that the key lacks", drill: "11|degrees=0,7,8", read: { degrees: undefined } },
  ])("bring $wrong into their ranges", ({ drill, read }) => {
    expect(getConfig(custom(drill))).toMatchObject(read);
  });

  test("a string that was brought into range stays as it is", () => {
    const props = custom("2|speed=0|octave1=9");
    getConfig(props);
    expect((getDrill(props) as CustomDrill).getString()).toBe("2|speed=0|octave1=9");
  });
});

test.each([
  { chords: "0,4", has3And4NoteChords: true },
  { chords: "0,13,18", has3And4NoteChords: false },
  { chords: "4,5", has3And4NoteChords: false },
])("chords $chords", ({ chords, has3And4NoteChords }) => {
  expect(getConfig(custom(`5|chords=${chords}`))).toMatchObject({ has3And4NoteChords });
});

test.each([
  { drill: classic(153), maxInversion: 2 },
  { drill: classic(254), maxInversion: 3 },
  { drill: custom("5|chords=0,1,5|inversions=1"), maxInversion: 2 },
  { drill: custom("5|chords=0,1,5|inversions=1,5"), maxInversion: 3 },
])("the highest position to answer is $maxInversion", ({ drill, maxInversion }) => {
  expect(getConfig(drill)).toMatchObject({ maxInversion });
});
