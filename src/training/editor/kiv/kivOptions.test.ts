import { expect, test } from "vitest";
import { KIVDrillType } from "../../../core/KIVDrillType";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import { MixedMetersType } from "../../../music/rhythm/MixedMetersType";
import { DrillOptions } from "../DrillOptions";
import { createKivOptionRules } from "./kivOptions";
import { drillIn } from "./rhythmEditorForTests";

const { RhythmImitation, RhythmReading, RhythmDictations, TwoVoiceRhythmDictations } = KIVDrillType;

const open = (drill: CustomDrill) => new DrillOptions(drill, createKivOptionRules);

test.each([
  ["minNumberOfBarsPerQuestion", 3, { aimedNumberOfBarsPerQuestion: 3, maxNumberOfBarsPerQuestion: 3 }],
  ["maxNumberOfBarsPerQuestion", 1, { minNumberOfBarsPerQuestion: 1, aimedNumberOfBarsPerQuestion: 1 }],
  ["aimedNumberOfBarsPerQuestion", 3, { minNumberOfBarsPerQuestion: 2, maxNumberOfBarsPerQuestion: 3 }],
  ["aimedNumberOfBarsPerQuestion", 1, { minNumberOfBarsPerQuestion: 1, maxNumberOfBarsPerQuestion: 2 }],
  ["minNumberOfNotes", 12, { maxNumberOfNotes: 12 }],
  ["maxNumberOfNotes", 2, { minNumberOfNotes: 2 }],
  ["minNumberOfBarsPerTimeSignature", 5, { maxNumberOfBarsPerTimeSignature: 5 }],
  ["tempo", 150, { maxTempo: 150 }],
  ["tempo", 100, { maxTempo: 132 }],
] as const)("%s set to %d gives %j", (key, value, expected) => {
  const options = open(drillIn(RhythmImitation, "2/4"));
  options.change("minNumberOfBarsPerQuestion", 2);
  options.change(key, value);
  expect(options.values).toMatchObject(expected);
});

test.each([
  { type: RhythmReading, meters: ["2/4"], barsInMeter: 3, isMixed: false },
  { type: RhythmReading, meters: ["2/4", "3/4"], barsInMeter: 9, isMixed: false },
  { type: RhythmReading, meters: ["2/4", "3/8"], barsInMeter: 9, isMixed: true },
  { type: RhythmDictations, meters: ["3/8", "6/8"], barsInMeter: 0, isMixed: true },
])("type $type in $meters stores only the meter options that it shows", ({ type, meters, barsInMeter, isMixed }) => {
  const drill = drillIn(type, ...meters);
  const options = open(drill);
  options.change("maxNumberOfBarsPerTimeSignature", 9);
  options.change("mixedMetersType", MixedMetersType.Random);
  options.change("tempo", 150);
  options.apply();
  expect(drill.getDrillConfig()).toMatchObject({
    tempo: 150,
    maxNumberOfBarsPerTimeSignature: barsInMeter,
    mixedMetersType: isMixed ? MixedMetersType.Random : MixedMetersType.EqualNoteDurations,
    maxTempo: isMixed ? 150 : 132,
  });
});

test("stored values that no slider has are brought into range when the step opens", () => {
  const drill = drillIn(RhythmReading, "2/4", "6/8");
  Object.assign(drill.getDrillConfig(), { maxNumberOfNotes: 20, tempo: 160 });
  expect(open(drill).values).toMatchObject({ aimedNumberOfBarsPerQuestion: 1, maxNumberOfNotes: 16, maxTempo: 160 });
});

test.each([
  { type: RhythmDictations, timeLimit: 24, falloutNote: true },
  { type: TwoVoiceRhythmDictations, timeLimit: 48, falloutNote: true },
  { type: RhythmImitation, timeLimit: 150, falloutNote: false },
])("a reset gives type $type its own defaults", ({ type, timeLimit, falloutNote }) => {
  const options = open(drillIn(type, "2/4"));
  options.change("timeLimit", 100);
  options.change("falloutNote", !falloutNote);
  options.reset();
  expect(options.values).toMatchObject({ timeLimit, falloutNote });
});
