/*
 * Checks arcade configurations against tables of expected values. The drills are requested by
 * number through arcadeConfig, and the tests then look at the totals for the first meter, at the
 * elements that join at a given question, and at the meters of the mixed drills. Arcades 1 and 4
 * serve as the reference for the mixed ones, which reuse their stages.
 */
import { expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { MixedMetersType } from "../../music/rhythm/MixedMetersType";
import { parseItems } from "../../music/rhythm/rhythmNotation";
import { ArcadeDrill } from "../ArcadeDrill";
import { arcadeConfig, elementsOf, limitsOf } from "./catalogueForTests";
import { KivArcadeDrillConfigs } from "./KivArcadeDrillConfigs";

// The last two numbers are sums over all stages, so a changed list of elements needs new ones. In
// arcade 5 the compound stages give 15 elements of weight 85, and the 16r of weight 0 makes it 16
// elements, still of weight 85.
test.each([
  // Drill, first meter, tempo, bars (aimed at), notes, time limit, number of elements and their weight
  [1, "4/4", 56, "1-2 (0)", "2-12", 150, 33, 101],
  [2, "4/4", 56, "1-2 (1)", "2-12", 28_000, 33, 101],
  [3, "4/4", 56, "1-2 (0)", "2-12", 150, 19, 75],
  [4, "6/8", 48, "2-3 (0)", "3-11", 150, 15, 85],
  [5, "6/8", 48, "2-3 (2)", "3-11", 28_000, 16, 85],
  [6, "6/8", 48, "1-3 (0)", "5-11", 150, 13, 77],
  [9, "4/8", 56, "1-2 (0)", "2-12", 150, 19, 75],
  [11, "4/4", 60, "1-3 (0)", "5-12", 150, 33, 101],
])("arcade %i begins in %s at %i and has no end", (number, ...expected) => {
  const config = arcadeConfig(number);
  const { timeSignature } = config.timeSignatures![0]!;
  expect([
    timeSignature.toString(),
    config.tempo,
    ...limitsOf(config),
    config.timeLimit,
    config.getRhythmElements(timeSignature)!.length,
    config.getTotalWeight(timeSignature),
  ]).toEqual(expected);
  // No arcade entry sets these two, so they come from the default arcade configuration.
  expect(config).toMatchObject({ numberOfQuestions: 0, pointsPerAnswer: 100 });
});

test.each([
  { number: 1, question: 1, joining: "1; 2.; 2; 4; 8" },
  { number: 1, question: 15, joining: "~" },
  { number: 2, question: 42, joining: "5:4/16 16 16 16 16 16" },
  { number: 3, question: 9, joining: "8; 8r" },
  { number: 4, question: 27, joining: "2:3/8 8 8; 2:3/8 8r 8" },
  { number: 7, question: 1, joining: "2; 4.; 4; 8; 16" },
  { number: 7, question: 15, joining: "~" },
  { number: 8, question: 39, joining: "3:2/32 32 32 32; 6:4/32 32 32 32 32 32 32" },
  { number: 9, question: 27, joining: "16.; 16.r" },
  { number: 9, question: 29, joining: "8.. 32; 4.. 16" },
])("question $question of arcade $number brings $joining", ({ number, question, joining }) => {
  const joined = elementsOf(arcadeConfig(number)).filter(({ startingQuestion }) => startingQuestion === question);
  // Compares the items and their order, but not the weights.
  expect(joined.map(({ rhythmElement }) => rhythmElement.elements)).toEqual(joining.split("; ").map(parseItems));
});

test.each([
  { number: 10, mixedMetersType: MixedMetersType.EqualNoteDurations },
  { number: 11, mixedMetersType: MixedMetersType.EqualBeats },
])("the compound meters join arcade $number at its second question", ({ number, mixedMetersType }) => {
  const config = arcadeConfig(number);
  expect(config.mixedMetersType).toBe(mixedMetersType);
  expect(config.timeSignatures!.join()).toBe("{4/4, 0},{3/4, 0},{2/4, 0},{12/8, 2},{9/8, 2},{6/8, 2}");
  // Meters of one family share their elements, so a meter other than the family's first is checked
  // here.
  expect(config.rhythmElements!.get("2/4")).toEqual(elementsOf(arcadeConfig(1)));
  expect(config.rhythmElements!.get("9/8")).toEqual(elementsOf(arcadeConfig(4)));
});

test("a number beyond the last has no configuration", () => {
  // The drill is made as arcade 1 and then renumbered, so its other fields stay those of a drill
  // that exists.
  expect(KivArcadeDrillConfigs.getDrillConfig(Object.assign(new ArcadeDrill(AppId.KIV, 1), { number: 12 }))).toBeNull();
});
