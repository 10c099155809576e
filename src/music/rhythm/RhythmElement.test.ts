import { expect, test } from "vitest";
import { DrillRhythmElement } from "./DrillRhythmElement";
import { DrillTimeSignature } from "./DrillTimeSignature";
import { RhythmElement } from "./RhythmElement";
import { itemsOf } from "./rhythmForTests";
import { Tie } from "./Tie";
import { TimeSignature } from "./TimeSignature";

test.each([
  { rhythm: "1/8 1/8", length: "1/4", startsWithTie: false },
  { rhythm: "1/4R", length: "1/4", startsWithTie: false },
  { rhythm: "TIE", length: "0/1", startsWithTie: true },
  { rhythm: "TIE TIE", length: "0/1", startsWithTie: true },
  { rhythm: "3(:2){1/8}", length: "0/1", startsWithTie: false },
  { rhythm: "3(:2){1/8} 1/8 1/8 1/8 1/8", length: "3/8", startsWithTie: false },
  { rhythm: "TIE 3(:2){1/8} 1/8 1/4", length: "1/4", startsWithTie: true },
  { rhythm: "3(:2){1/8} TIE 1/8", length: "1/12", startsWithTie: true },
])("$rhythm takes $length", ({ rhythm, length, startsWithTie }) => {
  const element = new RhythmElement(...itemsOf(rhythm));
  expect(element.fraction.toString()).toBe(length);
  expect(element.isStartingWithATie()).toBe(startsWithTie);
});

test("drill records keep the order of their keys and come back equal", () => {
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

test("what is stored from elsewhere is read with care", () => {
  const elements = [{ musicItem_type: "grace" }, ...itemsOf("1/4D 1/8")];
  const stored = JSON.parse(JSON.stringify({ elements, fraction: { numerator: 9, denominator: 1 }, add: "x" }));
  const element = RhythmElement.fromJSONObject(stored);
  expect(element.toString()).toBe("[1/4D,1/8]");
  expect(element.fraction.toString()).toBe("1/2");

  const tuplet = { musicItem_type: "tuplet", noteValue: { value: 8 }, firstNumber: 9, secondNumber: 8 };
  expect(() => RhythmElement.fromJSONObject({ elements: [tuplet] })).toThrow("Invalid tuplet");
  expect(() => DrillTimeSignature.fromJSONObject(JSON.parse('{"timeSignature":{"numerator":10}}'))).toThrow(
    "Invalid time signature",
  );
});
