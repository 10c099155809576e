import { expect, test } from "vitest";
import { KIVDrillType } from "../../../core/KIVDrillType";
import { DrillTimeSignature } from "../../../drills/rhythm/DrillTimeSignature";
import { RhythmElement } from "../../../music/rhythm/RhythmElement";
import { parseBars, parseItems, parseTimeSignature as meter } from "../../../music/rhythm/rhythmNotation";
import { drillIn } from "./rhythmEditorForTests";
import { getBeatLines, hasAllItsRhythms, timeSignatureChoice, toggleTimeSignature } from "./timeSignatureChoice";

const select = (...meters: string[]) => meters.map((text) => new DrillTimeSignature(meter(text), 0));

function drillWithRhythms(numberOfFixedQuestions: number) {
  const drill = drillIn(KIVDrillType.RhythmReading, "2/4", "3/4");
  const config = drill.getDrillConfig();
  for (const [text, rhythm, weight] of [
    ["2/4", "4", 1],
    ["2/4", "8 8", 1],
    ["3/4", "4", 1],
    ["3/4", "2", 0],
  ] as const) {
    config.addRhythmElement(meter(text), new RhythmElement(...parseItems(rhythm)), weight);
  }
  for (let count = 0; count < numberOfFixedQuestions; count++) config.addQuestion(...parseBars("2 4", meter("3/4")));
  return drill;
}

test("a toggle puts the meters in the offered order, from the first question on, and drops those that are not offered", () => {
  const ofModel = [new DrillTimeSignature(meter("6/8"), 5), ...select("8/4", "5/8 (3+2)")];
  const toggled = toggleTimeSignature(ofModel, meter("2/4"));
  expect(toggled).toEqual(select("2/4", "6/8", "5/8 (3+2)"));
  expect(toggleTimeSignature(toggled, meter("6/8"))).toEqual(select("2/4", "5/8 (3+2)"));
});

test("a meter that is given up loses its elements, but not its fixed questions", () => {
  const drill = drillWithRhythms(1);
  timeSignatureChoice.apply(select("2/4"), drill);
  const config = drill.getDrillConfig();
  expect([...config.rhythmElements!.keys()]).toEqual(["2/4"]);
  expect(config.questions).toHaveLength(1);
});

test.each([
  { what: "two elements that are drawn", meters: ["2/4"], fixed: 0, questions: 4, isComplete: true },
  { what: "no meter", meters: [], fixed: 4, questions: 4, isComplete: false },
  { what: "a meter without elements", meters: ["2/4", "6/8"], fixed: 0, questions: 4, isComplete: false },
  { what: "one element that is drawn", meters: ["3/4"], fixed: 0, questions: 4, isComplete: false },
  { what: "fixed questions only", meters: ["6/8"], fixed: 4, questions: 4, isComplete: true },
  { what: "a fixed question too few", meters: ["6/8"], fixed: 3, questions: 4, isComplete: false },
  { what: "fixed questions and no end", meters: ["6/8"], fixed: 4, questions: 0, isComplete: false },
])("a drill with $what may be saved on the way back: $isComplete", ({ meters, fixed, questions, isComplete }) => {
  const drill = drillWithRhythms(fixed);
  drill.getDrillConfig().numberOfQuestions = questions;
  timeSignatureChoice.apply(select(...meters), drill);
  expect(hasAllItsRhythms(drill)).toBe(isComplete);
});

test.each([
  ["5/4", []],
  ["7/8 (2+2+3)", ["2+2+3"]],
  ["7/8 (2+2+2+1)", ["2+2+", "2+1"]],
  ["11/8 (2+2+2+2+3)", ["2+2+2", "+2+3"]],
])("beside %s stands %j", (text, lines) => {
  expect(getBeatLines(meter(text))).toEqual(lines);
});
