import { describe, expect, test } from "vitest";
import { KIVDrillType } from "../../core/KIVDrillType";
import { Bar } from "../../music/rhythm/Bar";
import { RhythmElement } from "../../music/rhythm/RhythmElement";
import { itemsOf } from "../../music/rhythm/rhythmForTests";
import { Tie } from "../../music/rhythm/Tie";
import { TimeSignature } from "../../music/rhythm/TimeSignature";
import { DrillConfig, getBase64EncodedDrillConfigJSON, getDrillConfigFromBase64EncodedJSON } from "./DrillConfig";
import { DrillRhythmElement } from "./DrillRhythmElement";
import { DrillTimeSignature } from "./DrillTimeSignature";

const { TS_2_4, TS_3_4, TS_4_4, TS_3_8, TS_6_8, TS_7_8_2_2_3 } = TimeSignature;

const element = (rhythm: string) => new RhythmElement(...itemsOf(rhythm));

function bar(rhythm: string, timeSignature = TS_4_4): Bar {
  const written = new Bar(timeSignature, 60, true);
  for (const item of itemsOf(rhythm)) written.add(item);
  return written;
}

/** A drill with something in each of its lists. */
function buildConfig(): DrillConfig {
  const config = DrillConfig.getDefaultConfig(KIVDrillType.RhythmDictations);
  config.addTimeSignature(TS_4_4);
  config.addTimeSignature(TS_7_8_2_2_3, 4);
  config.addRhythmElement(TS_4_4, element("3(:2){1/8} 1/8 1/8 1/8"), 3, true);
  config.addRhythmElement(TS_4_4, element("1/4 TIE"), 0);
  config.addRhythmElement(TS_7_8_2_2_3, element("1/8 1/8R"), 2, false, 5);
  config.addQuestion(bar("1/4 TIE 1/4 1/2R"), bar("1/1"));
  return config;
}

describe("the stored form", () => {
  test("brings back the same drill", () => {
    const config = buildConfig();
    expect(getDrillConfigFromBase64EncodedJSON(getBase64EncodedDrillConfigJSON(config)).equals(config)).toBe(true);
    expect(DrillConfig.fromJSON(JSON.stringify(new DrillConfig())).equals(new DrillConfig())).toBe(true);
  });

  test("has the keys that other programs expect, in their order", () => {
    const stored = JSON.parse(JSON.stringify(new DrillConfig())) as object;
    expect(Object.keys(stored).join(" ")).toBe(
      "rules allowRestsAtTheEndOfBeats tempo maxTempo swingEighths falloutNote mixedMetersType " +
        "alwaysDisplayMixedMeterHelpers inputWheelType minNumberOfBarsPerQuestion maxNumberOfBarsPerQuestion " +
        "aimedNumberOfBarsPerQuestion minNumberOfBarsPerTimeSignature maxNumberOfBarsPerTimeSignature minNumberOfNotes " +
        "maxNumberOfNotes numberOfQuestions maxWrongAnswers_4stars maxWrongAnswers_3stars maxWrongAnswers_2stars " +
        "pointsPerAnswer timeLimit forcedTimeLimit bonusPoints timeSignatures rhythmElements questions",
    );
    expect(stored).toMatchObject({ timeSignatures: null, rhythmElements: null, questions: [] });
  });

  test("keeps what it does not know and lets none of it replace an operation", () => {
    const config = DrillConfig.fromJSON('{"equals":1,"__proto__":{"tempo":9},"laterField":[2],"tempo":90}');
    const expected = new DrillConfig();
    expected.tempo = 90;
    expect(config.equals(expected)).toBe(true);
    expect(JSON.stringify(config)).toMatch(
      /"questions":\[\],"equals":1,"__proto__":\{"tempo":9\},"laterField":\[2\]\}$/,
    );
  });

  test("its elements and meters keep the order of their keys and come back equal", () => {
    const drillElement = new DrillRhythmElement(new RhythmElement(Tie.INSTANCE), 3, true, 2);
    const stored =
      '{"rhythmElement":{"elements":[{"musicItem_type":"tie"}],"fraction":{"numerator":0,"denominator":1}},' +
      '"weight":3,"mandatory":true,"startingQuestion":2}';
    expect(JSON.stringify(drillElement)).toBe(stored);
    expect(DrillRhythmElement.fromJSONObject(JSON.parse(stored)).equals(drillElement)).toBe(true);
    expect(
      DrillRhythmElement.fromJSONObject(JSON.parse(stored.replace('"weight":3', '"weight":4'))).equals(drillElement),
    ).toBe(false);

    const drillTimeSignature = new DrillTimeSignature(TimeSignature.TS_7_8_3_2_2, 5);
    const { timeSignature, startingQuestion } = DrillTimeSignature.fromJSONObject(
      JSON.parse(JSON.stringify(drillTimeSignature)),
    );
    expect(timeSignature).toBe(TimeSignature.TS_7_8_3_2_2);
    expect(startingQuestion).toBe(5);
  });

  test.each([
    "{",
    '{"timeSignatures":[{"timeSignature":{"numerator":10}}]}',
    '{"timeSignatures":[{"timeSignature":{"numerator":13,"denominator":8,"beats":[]}}]}',
    '{"questions":[[{"elements":[{"musicItem_type":"chord"}]}]]}',
  ])("is refused when it is damaged: %s", (text) => {
    expect(() => DrillConfig.fromJSON(text)).toThrow();
  });
});

test.each<{ change: string; isEqual: boolean; apply: (config: DrillConfig) => void }>([
  { change: "another tempo", isEqual: false, apply: (config) => (config.tempo += 1) },
  { change: "time signatures in another order", isEqual: false, apply: (config) => config.timeSignatures!.reverse() },
  {
    change: "rhythm elements filed in another order",
    isEqual: true,
    apply: (config) => (config.rhythmElements = new Map([...config.rhythmElements!].reverse())),
  },
  {
    change: "rhythm elements under another time signature",
    isEqual: false,
    apply: (config) => {
      config.setRhythmElements(TS_3_4, config.getRhythmElements(TS_7_8_2_2_3)!);
      config.rhythmElements!.delete(TS_7_8_2_2_3.toString());
    },
  },
  {
    change: "another note in a question",
    isEqual: false,
    apply: (config) => (config.questions![0]![1] = bar("1/2 1/2")),
  },
])("with $change a drill is the same: $isEqual", ({ isEqual, apply }) => {
  const changed = buildConfig();
  apply(changed);
  expect(changed.equals(buildConfig())).toBe(isEqual);
});

test("elements are drawn in proportion to their weights", () => {
  const config = new DrillConfig();
  for (const [rhythm, weight] of [
    ["1/4", 3],
    ["1/4R", 0],
    ["1/8 1/8", 1],
  ] as const) {
    config.addRhythmElement(TS_4_4, element(rhythm), weight);
  }
  const draws = [0, 1, 2, 3].map((draw) => config.getRandomRhythmElement(TS_4_4, () => draw)?.rhythmElement.toString());
  expect(draws).toEqual(["[1/4]", "[1/4]", "[1/4]", "[1/8,1/8]"]);
  const first = () => 0;
  expect(config.getRandomRhythmElement(TS_4_4, first, ({ weight }) => weight === 0)).toBeUndefined();
  expect(config.getRandomRhythmElement(TS_3_4, first)).toBeUndefined();
});

test.each([
  { timeSignatures: [TS_4_4], isDifferent: false },
  { timeSignatures: [TS_4_4, TS_3_4], isDifferent: false },
  { timeSignatures: [TS_4_4, TS_6_8], isDifferent: true },
  { timeSignatures: [TS_2_4, TS_3_8], isDifferent: true },
  { timeSignatures: [TS_3_8, TS_6_8], isDifferent: true },
])("$timeSignatures let the tempo change: $isDifferent", ({ timeSignatures, isDifferent }) => {
  const config = new DrillConfig();
  for (const timeSignature of timeSignatures) config.addTimeSignature(timeSignature);
  expect(config.hasDifferentTimeSignatures()).toBe(isDifferent);
});

test("a meter comes in with its question", () => {
  const config = buildConfig();
  expect([TS_4_4, TS_7_8_2_2_3, TS_3_4].map((meter) => config.getTimeSignatureStartingQuestion(meter))).toEqual([
    0, 4, -1,
  ]);
  expect([1, 3, 4].map((question) => config.getNumberOfTimeSignatures(question))).toEqual([1, 1, 2]);
});

test("a meter that gets the elements of another has a list of its own", () => {
  const config = buildConfig();
  config.copyTimeSignatureRhythmElements(TS_4_4, TS_3_4);
  config.copyTimeSignatureRhythmElements(TS_2_4, TS_4_4);
  config.addMandatoryRhythmElement(TS_3_4, element("1/2D"), 1);
  expect([TS_4_4, TS_3_4].map((meter) => config.getRhythmElements(meter)!.length)).toEqual([2, 3]);
  expect(config.getRhythmElements(TS_3_4)!.at(-1)!.isDemanded()).toBe(true);
});

test("fixed questions count from 1, and none is fixed in a drill without any", () => {
  const config = new DrillConfig();
  expect(config.isFixed()).toBe(false);
  config.addQuestion(bar("1/1"));
  config.addQuestion(bar("1/1"));
  expect([0, 2, 3].map((question) => config.isFixed(question))).toEqual([true, true, false]);
});

test("a staff has to hold the fullest question, in two voices the fuller one of each bar", () => {
  const config = new DrillConfig();
  config.maxNumberOfNotes = 6;
  config.addQuestion(bar("1/4 1/4 1/4 1/8 1/8"), bar("1/2R 1/2"), bar("1/4 1/4 1/2"), bar("1/4 1/4 1/4 1/4"));
  expect(config.getRealMaxNumberOfNotes(KIVDrillType.RhythmReading)).toBe(14);
  expect(config.getRealMaxNumberOfNotes(KIVDrillType.TwoVoiceRhythmReading)).toBe(9);
});

test("what a drill can ask for is listed once, and nothing of meters that it no longer has", () => {
  const config = buildConfig();
  config.addRhythmElement(TS_3_4, element("1/16"), 1);
  expect([...config.getSimpleElements()].join(" ")).toBe("3(:2){1/8} 1/8 1/4 TIE 1/8R 1/2R 1/1");
  config.getRidOfOrphanRhythmElements();
  expect([...config.rhythmElements!.keys()]).toEqual(["4/4", "7/8 (2+2+3)"]);
});
