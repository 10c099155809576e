/*
 * Generates whole runs of questions for the catalogue's drills and checks what comes out. Both
 * tests go through generateRun, which hands each staff back to the generator as context for the
 * next one, so the questions of a run are linked by one seeded chance object and a growing list of
 * staves. Classic drills are checked for the length of the run alone, arcade drills also for
 * holding nothing that is still locked at that question.
 */
import { expect, test } from "vitest";
import type { KIVDrillType } from "../../core/KIVDrillType";
import { createChance } from "../../core/utils/chance";
import type { PositionedStaff } from "../../music/staff/PositionedStaff";
import type { DrillConfig } from "../rhythm/DrillConfig";
import { DrillStaffGenerator } from "../rhythm/generator/DrillStaffGenerator";
import { allArcadeDrills, allClassicDrills, elementsOf } from "./catalogueForTests";

/** Past the last stage of every arcade drill. */
const arcadeQuestions = 50;

/** The staves of one run; fewer than were asked for when the generator gives up. */
function generateRun(type: KIVDrillType, config: DrillConfig, questions: number, seed: number): PositionedStaff[] {
  const chance = createChance(seed);
  const staves: PositionedStaff[] = [];
  for (let question = 1; question <= questions; question++) {
    const meters = staves.flatMap((staff) => staff.getBarsOfStaff(0)).map((bar) => bar.timeSignature);
    // Counts the bars at the end of the run that share the last meter. For meters A, B, B the last
    // index that differs is 0, so 3 - 1 - 0 = 2. Before the first staff the list is empty,
    // findLastIndex gives -1 and the count is 0.
    const barsInMeter = meters.length - 1 - meters.findLastIndex((meter) => meter !== meters.at(-1));
    const staff = DrillStaffGenerator.getStaff({
      ...{ type, config, question, random: chance },
      previousStaff: staves.at(-1),
      isLastQuestion: question === config.numberOfQuestions,
      barsWithSameTimeSignature: barsInMeter,
    });
    if (!staff) break;
    staves.push(staff);
  }
  return staves;
}

test.each(allClassicDrills)("$name yields a staff for each of its questions", ({ type, config }) => {
  for (const seed of [1, 2, 3]) {
    expect(generateRun(type, config, config.numberOfQuestions, seed)).toHaveLength(config.numberOfQuestions);
  }
});

test.each(allArcadeDrills)("$name goes through all its stages and asks for nothing early", ({ type, config }) => {
  const staves = generateRun(type, config, arcadeQuestions, 1);
  expect(staves).toHaveLength(arcadeQuestions);
  for (const [index, staff] of staves.entries()) {
    // Index 0 is question 1, hence the + 1. The check below uses includes, which finds an object
    // only by identity, so an equal copy of an element would count as locked.
    const unlocked = elementsOf(config)
      .filter(({ weight, startingQuestion }) => weight > 0 && startingQuestion <= index + 1)
      .flatMap(({ rhythmElement }) => rhythmElement.elements);
    // A tie over a bar line belongs to the bar that it leads into.
    const items = staff.getBars().flatMap((bar) => bar.elements.slice(0, bar.isEndingWithATie() ? -1 : undefined));
    expect(
      items.filter((item) => !unlocked.includes(item)),
      `question ${index + 1}`,
    ).toEqual([]);
  }
});
