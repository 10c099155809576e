import { beforeEach, expect, test, vi } from "vitest";
import { Log } from "../../core/errors/Log";
import { KIVDrillType } from "../../core/KIVDrillType";
import { createChance } from "../../core/utils/chanceForTests";
import { parseItems } from "../../music/rhythm/rhythmNotation";
import type { PositionedStaff } from "../../music/staff/PositionedStaff";
import type { DrillConfig } from "../rhythm/DrillConfig";
import { configOf } from "../rhythm/rhythmConfigForTests";
import { isAReadingDrill } from "../rhythm/rhythmDrillTypes";
import { customDrillOf } from "./rhythmDrillsForTests";
import { RhythmDrillState } from "./RhythmDrillState";

const { RhythmImitation, RhythmReading, RhythmDictations, TwoVoiceRhythmDictations } = KIVDrillType;
const questionsPerRun = 8;
const seeds = [1, 2, 3, 4, 5];

interface Question {
  /** What is known before it is heard: the blank staff for the answer shows its meters. */
  readonly look: string;
  readonly rhythm: string;
}

function ask(type: KIVDrillType, config: DrillConfig, seed: number): Question[] {
  const props = customDrillOf(type, []);
  props.quickCustomDrill.setDrillConfig(config);
  const state = new RhythmDrillState(props, { updateUI() {}, leave() {} }, createChance(seed));
  let staff: PositionedStaff | undefined;
  return Array.from({ length: config.numberOfQuestions }, (_, index) => {
    staff = state.getStaff(index + 1, staff)!;
    const bars = staff.getBars();
    return {
      look: bars.map(({ timeSignature }) => timeSignature.toString()).join(),
      rhythm: bars.map(({ elements }) => `,${elements.join()},`).join(""),
    };
  });
}

/** The answer that was right most often. */
function findMostFrequent(questions: readonly Question[]): string | undefined {
  const counts = new Map<string, number>();
  for (const { rhythm } of questions) counts.set(rhythm, (counts.get(rhythm) ?? 0) + 1);
  return [...counts].toSorted(([, one], [, other]) => other - one)[0]?.[0];
}

/** In which part of the runs something is so. */
function measureRuns<Item>(items: readonly Item[], isSo: (run: readonly Item[]) => boolean): number {
  const runs = Array.from({ length: items.length / questionsPerRun }, (_, run) =>
    items.slice(run * questionsPerRun, (run + 1) * questionsPerRun),
  );
  return runs.filter(isSo).length / runs.length;
}

/** Players who know all questions before, and of the next one only how it looks. */
const players: Record<string, (before: readonly Question[], look: string) => string | undefined> = {
  "always the most frequent": (before, look) => findMostFrequent(before.filter((question) => question.look === look)),
  "never the last": (before, look) =>
    findMostFrequent(before.filter((question) => question.look === look && question.rhythm !== before.at(-1)!.rhythm)),
  "what usually follows the last": (before, look) =>
    findMostFrequent(
      before.filter((question, index) => question.look === look && before[index - 1]?.rhythm === before.at(-1)!.rhythm),
    ),
};

beforeEach(() => {
  vi.spyOn(Log, "I").mockImplementation(() => {});
});

const oneBar = { maxNumberOfBarsPerQuestion: 1 };
const twoBars = { minNumberOfBarsPerQuestion: 2, maxNumberOfBarsPerQuestion: 2 };

test.each<[KIVDrillType, meters: string[], figures: Record<string, number>, options?: Partial<DrillConfig>]>([
  [RhythmDictations, ["2/4"], { "4": 1, "2": 1 }],
  [RhythmDictations, ["2/4"], { "4": 8, "2": 1 }],
  [RhythmDictations, ["2/4"], { "4": 1, "2": 1 }, oneBar],
  [RhythmDictations, ["2/4"], { "4": 1, "8 8": 1, "4. 8": 1 }, oneBar],
  [RhythmDictations, ["2/4"], { "!4. 8": 1, "4": 1, "8 8": 1 }],
  [RhythmImitation, ["2/4"], { "!4. 8": 1, "4": 1, "8 8": 1 }, oneBar],
  [RhythmReading, ["2/4"], { "!4. 8": 1, "4": 1, "8 8": 1 }],
  [RhythmDictations, ["4/4"], { "4": 16, "8 8": 1 }],
  [RhythmDictations, ["4/4"], { "4": 1, "8 8": 1, "16 16 16 16": 1 }],
  // Two full bars of it have no room on a staff.
  [RhythmDictations, ["4/4"], { "8 16 16": 1, "16 16 16 16": 1 }, twoBars],
  [RhythmReading, ["4/4"], { "4": 1, "8 8": 1, "8 16 16": 1, "16 16 16 16": 1 }],
  [RhythmImitation, ["12/8"], { "4.": 1, "4 8": 1, "16 16 16 16 16 16": 1 }],
  [RhythmDictations, ["3/4", "4/4"], { "2": 1, "4": 1, "3:2/8 8 8 8": 1 }],
  [TwoVoiceRhythmDictations, ["2/4"], { "4": 1, "2": 1 }],
])("type %i in %j: all of %j comes, and nobody passes who does not listen", (type, meters, figures, options) => {
  const config = configOf(type, meters, figures, { ...options, numberOfQuestions: 12 * questionsPerRun });
  const questions = seeds.flatMap((seed) => ask(type, config, seed));
  for (const meter of meters) {
    const share = measureRuns(questions, (run) => run.some(({ look }) => look.includes(meter)));
    expect(share, `runs with ${meter}`).toBeGreaterThan(0.8);
  }
  for (const figure of Object.keys(figures)) {
    const items = `,${parseItems(figure.replace("!", "")).join()},`;
    const share = measureRuns(questions, (run) => run.some(({ rhythm }) => rhythm.includes(items)));
    expect(share, `runs with ${figure}`).toBeGreaterThan(0.8);
  }
  // Who reads has no need to guess.
  if (isAReadingDrill(type)) return;
  for (const [name, guess] of Object.entries(players)) {
    const isWrong = questions.map(({ look, rhythm }, index) => guess(questions.slice(0, index), look) !== rhythm);
    const share = measureRuns(isWrong, (run) => run.filter(Boolean).length <= config.getMaxWrongAnswers(3));
    expect(share, `runs with three stars for ${name}`).toBeLessThan(0.2);
  }
});
