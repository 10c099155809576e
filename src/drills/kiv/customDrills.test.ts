/*
 * Plays custom rhythm drills from fixed seeds and judges the questions by statistics. `ask` turns
 * staffs into comparable strings, either through a `RhythmDrillState`, as a user would get them,
 * or straight from the generator with wide note limits, as a measure of plain chance. The first
 * test wants every meter and figure to come up in most runs, and simulated players who only guess
 * to fail. The second wants the drill to stay close to chance in figures, meters, variety and
 * repeats.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { Log } from "../../core/errors/Log";
import { KIVDrillType } from "../../core/KIVDrillType";
import { createChance } from "../../core/utils/chance";
import { mostNoteValuesOnStaff } from "../../music/input/RhythmInputHelper";
import { parseItems } from "../../music/rhythm/rhythmNotation";
import type { TimeSignature } from "../../music/rhythm/TimeSignature";
import type { PositionedStaff } from "../../music/staff/PositionedStaff";
import { DrillConfig } from "../rhythm/DrillConfig";
import { getLengthLimits } from "../rhythm/generator/drawStaff";
import { DrillStaffGenerator } from "../rhythm/generator/DrillStaffGenerator";
import { configOf } from "../rhythm/rhythmConfigForTests";
import { isAReadingDrill } from "../rhythm/rhythmDrillTypes";
import { customDrillOf } from "./rhythmDrillsForTests";
import { RhythmDrillState } from "./RhythmDrillState";

const { RhythmImitation, RhythmReading, RhythmDictations, TwoVoiceRhythmReading, TwoVoiceRhythmDictations } =
  KIVDrillType;
/**
 * Long stretches of questions are cut into runs of this length, so they must hold a multiple of
 * it.
 */
const questionsPerRun = 8;
const seeds = [1, 2, 3, 4, 5];

interface Question {
  /** What is known before it is heard: the blank staff for the answer shows its meters. */
  readonly look: string;
  /**
   * Each bar has a comma at both ends, so a search for `,x,` finds whole notes only. Two commas
   * meet at a bar line, which keeps a figure from being found across it.
   */
  readonly rhythm: string;
}

/**
 * The seed goes into both the name and the source of chance, so one number stands for one start of
 * the drill.
 */
function open(type: KIVDrillType, config: DrillConfig, seed: number): RhythmDrillState {
  const props = customDrillOf(type, []);
  props.quickCustomDrill.setDrillConfig(config);
  props.quickCustomDrill.setCustomName(`Start ${seed}`);
  return new RhythmDrillState(props, { updateUI() {}, leave() {} }, createChance(seed));
}

/** Asks as many questions as the drill has. A reading goes on from one to the next. */
function ask({ numberOfQuestions }: DrillConfig, getStaff: RhythmDrillState["getStaff"]): Question[] {
  const meters: TimeSignature[] = [];
  let staff: PositionedStaff | undefined;
  return Array.from({ length: numberOfQuestions }, (_, index) => {
    // Length of the unbroken stretch of the latest meter. After 2/4, 3/4, 3/4 the last different
    // one is at index 0, which gives 3 - 1 - 0 = 2. Without any bars it is -1 + 1 = 0.
    const barsWithSameTimeSignature = meters.length - 1 - meters.findLastIndex((meter) => meter !== meters.at(-1));
    staff = getStaff(index + 1, staff, { isLastQuestion: false, barsWithSameTimeSignature })!;
    meters.push(...staff.getBarsOfStaff(0).map(({ timeSignature }) => timeSignature));
    const bars = staff.getBars();
    return {
      look: bars.map(({ timeSignature }) => timeSignature.toString()).join(),
      rhythm: bars.map(({ elements }) => `,${elements.join()},`).join(""),
    };
  });
}

function askAsOpened(type: KIVDrillType, config: DrillConfig, seed: number): Question[] {
  const state = open(type, config, seed);
  // The arrow keeps `state` as the receiver, which a bare `state.getStaff` would lose.
  return ask(config, (...place) => state.getStaff(...place));
}

/** What chance makes of the figures where only the staff limits the notes. */
function askByChance(type: KIVDrillType, config: DrillConfig, seed: number): Question[] {
  const random = createChance(seed);
  // Goes through JSON to get a copy, since the caller's config must keep its own note limits for
  // the runs it is compared with.
  const free = Object.assign(DrillConfig.fromJSON(JSON.stringify(config)), {
    minNumberOfNotes: 1,
    maxNumberOfNotes: mostNoteValuesOnStaff,
  });
  return ask(config, (question, previousStaff, reading) =>
    DrillStaffGenerator.getStaff({ ...reading!, type, config: free, question, previousStaff, random }),
  );
}

/** The answer that was right most often. */
function findMostFrequent(questions: readonly Question[]): string | undefined {
  const counts = new Map<string, number>();
  for (const { rhythm } of questions) counts.set(rhythm, (counts.get(rhythm) ?? 0) + 1);
  // Of equally frequent rhythms the one seen first wins, because the sort is stable and the map
  // keeps its order of insertion. Without questions the answer is undefined, which matches no
  // rhythm.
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
/**
 * Sets all three limits, while `oneBar` lowers only the maximum and leaves the others as
 * `configOf` gives them.
 */
const exactly = (bars: number) => ({
  minNumberOfBarsPerQuestion: bars,
  aimedNumberOfBarsPerQuestion: bars,
  maxNumberOfBarsPerQuestion: bars,
});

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
  [RhythmDictations, ["4/4"], { "8 16 16": 1, "16 16 16 16": 1 }, exactly(2)],
  [RhythmReading, ["4/4"], { "4": 1, "8 8": 1, "8 16 16": 1, "16 16 16 16": 1 }],
  [RhythmImitation, ["12/8"], { "4.": 1, "4 8": 1, "16 16 16 16 16 16": 1 }],
  [RhythmDictations, ["3/4", "4/4"], { "2": 1, "4": 1, "3:2/8 8 8 8": 1 }],
  [TwoVoiceRhythmDictations, ["2/4"], { "4": 1, "2": 1 }],
])("type %i in %j: all of %j comes, and nobody passes who does not listen", (type, meters, figures, options) => {
  const config = configOf(type, meters, figures, { ...options, numberOfQuestions: 12 * questionsPerRun });
  // Five seeds with 96 questions each make 480, or 60 runs. A share above 0.8 therefore means at
  // least 49 of them.
  const questions = seeds.flatMap((seed) => askAsOpened(type, config, seed));
  for (const meter of meters) {
    const share = measureRuns(questions, (run) => run.some(({ look }) => look.includes(meter)));
    expect(share, `runs with ${meter}`).toBeGreaterThan(0.8);
  }
  for (const figure of Object.keys(figures)) {
    // The "!" is no part of the notes and has to go before they are parsed.
    const items = `,${parseItems(figure.replace("!", "")).join()},`;
    const share = measureRuns(questions, (run) => run.some(({ rhythm }) => rhythm.includes(items)));
    expect(share, `runs with ${figure}`).toBeGreaterThan(0.8);
  }
  // Who reads has no need to guess.
  if (isAReadingDrill(type)) return;
  for (const [name, guess] of Object.entries(players)) {
    // A player sees only the questions before this one, but those of earlier seeds as well. The
    // very first guess is undefined and so counts as wrong.
    const isWrong = questions.map(({ look, rhythm }, index) => guess(questions.slice(0, index), look) !== rhythm);
    // A run is passed if its wrong guesses among eight are no more than three stars allow. At most
    // 11 of the 60 runs may be.
    const share = measureRuns(isWrong, (run) => run.filter(Boolean).length <= config.getMaxWrongAnswers(3));
    expect(share, `runs with three stars for ${name}`).toBeLessThan(0.2);
  }
});

/** In which part of the questions some notes come one after the other. */
function measureShare(questions: readonly Question[], notes: string): number {
  const items = `,${parseItems(notes).join()},`;
  // A question counts once, however often the notes occur in it.
  return questions.filter(({ rhythm }) => rhythm.includes(items)).length / questions.length;
}

/** Which part of the bars is in a meter. */
function measureMeter(questions: readonly Question[], meter: string): number {
  const meters = questions.flatMap(({ look }) => look.split(","));
  return meters.filter((other) => other === meter).length / meters.length;
}

/** How many rhythms a run has on average. */
const countRhythms = (runs: readonly Question[][]) =>
  runs.reduce((sum, run) => sum + new Set(run.map(({ rhythm }) => rhythm)).size, 0) / runs.length;

test.each<[KIVDrillType, meters: string[], figures: Record<string, number>, options?: Partial<DrillConfig>]>([
  [RhythmImitation, ["4/4"], { "4": 2, "2": 1, "!~": 1 }],
  // Three quarters are no figure of their own, but have to come.
  [RhythmImitation, ["3/4"], { "2": 1, "4": 1, "4 4 4": 0 }, { minNumberOfNotes: 2, maxNumberOfNotes: 4 }],
  [RhythmReading, ["2/4", "3/4", "4/4"], { "4": 1, "8 8": 1, "8 16 16": 1, "16 16 16 16": 1 }, exactly(2)],
  // Each change of meter has to find room.
  [RhythmReading, ["6/8", "9/8"], { "4 8": 1, "8 4": 1, "~": 2 }, exactly(3)],
  [TwoVoiceRhythmReading, ["3/4"], { "2": 1, "4": 1, "~": 1 }, oneBar],
  [RhythmDictations, ["4/4"], { "4": 1, "8 8": 1 }, { ...exactly(2), maxNumberOfNotes: 7 }],
  [RhythmDictations, ["12/8"], { "1.": 1, "4 8": 1, "8 8 8": 1, "8 4": 1, "16 16 16 16 16 16": 1 }, exactly(3)],
])("type %i in %j: %j varies as by chance, within the same limits at every start", (type, meters, figures, options) => {
  const config = configOf(type, meters, figures, { ...options, numberOfQuestions: questionsPerRun });
  const starts = Array.from({ length: 30 }, (_, index) => index + 1);
  // Turned into strings because a set compares objects by identity. One entry left means that all
  // 30 starts agree.
  const limits = starts.map((seed) => JSON.stringify(getLengthLimits(open(type, config, seed).config)));
  expect(new Set(limits).size).toBe(1);

  const runs = starts.map((seed) => askAsOpened(type, config, seed));
  const runsOfChance = starts.map((seed) => askByChance(type, config, seed));
  const [questions, chance] = [runs.flat(), runsOfChance.flat()];
  for (const notes of Object.keys(figures).map((figure) => figure.replace("!", ""))) {
    // If chance brings some notes in 40 % of the questions, the drill must do so in more than 20
    // %. Even where chance never brings them, they have to come at least once.
    expect(measureShare(questions, notes), notes).toBeGreaterThan(0.5 * measureShare(chance, notes));
  }
  for (const meter of meters) {
    expect(measureMeter(questions, meter), meter).toBeGreaterThan(0.5 * measureMeter(chance, meter));
  }
  // Where chance gives five different rhythms a run, the drill must give more than four.
  expect(countRhythms(runs)).toBeGreaterThan(0.8 * countRhythms(runsOfChance));

  // The first question of a run has none before it, and undefined equals no rhythm. Going run by
  // run keeps it from being compared with the end of another start.
  const isSame = (one: Question, other?: Question) => one.rhythm === other?.rhythm;
  const repeats = runs.flatMap((run) => run.filter((question, index) => isSame(question, run[index - 1])));
  const pairs = questions.flatMap((one) => questions.filter((other) => isSame(one, other)));
  // The pairs, each question with itself included, tell how likely two questions drawn at random
  // are the same. With four equally common rhythms that is 0.25, so fewer than 30 % may repeat the
  // one just before.
  expect(repeats.length / questions.length).toBeLessThan(pairs.length / questions.length ** 2 + 0.05);
});
