import { beforeEach, describe, expect, test, vi } from "vitest";
import { Log } from "../../../core/errors/Log";
import { KIVDrillType } from "../../../core/KIVDrillType";
import { createChance } from "../../../core/utils/chance";
import { Bar } from "../../../music/rhythm/Bar";
import { MixedMetersType } from "../../../music/rhythm/MixedMetersType";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { RhythmElement } from "../../../music/rhythm/RhythmElement";
import { parseBars, parseTimeSignature } from "../../../music/rhythm/rhythmNotation";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { DrillConfig } from "../DrillConfig";
import { configOf } from "../rhythmConfigForTests";
import { DrillStaffGenerator } from "./DrillStaffGenerator";
import { makePlayable } from "./makePlayable";

const { RhythmImitation, RhythmReading, RhythmDictations, TwoVoiceRhythmReading } = KIVDrillType;

beforeEach(() => {
  for (const level of ["V", "D", "I"] as const) vi.spyOn(Log, level).mockImplementation(() => {});
});

/** The staves of a long run, in which a reading continues from one to the next. */
function generate(type: KIVDrillType, config: DrillConfig, count = 200): PositionedStaff[] {
  const random = createChance(1);
  const staves: PositionedStaff[] = [];
  for (let question = 1; question <= count; question++) {
    const meters = staves.flatMap((staff) => staff.getBarsOfStaff(0).map((bar) => bar.timeSignature));
    const staff = DrillStaffGenerator.getStaff({
      ...{ type, config, question, random },
      previousStaff: staves.at(-1),
      isLastQuestion: question === count,
      barsWithSameTimeSignature: meters.length - 1 - meters.findLastIndex((meter) => meter !== meters.at(-1)),
    });
    staves.push(staff!);
  }
  expect(staves).not.toContain(undefined);
  return staves;
}

const barsOf = (staves: readonly PositionedStaff[], voice = 0) =>
  staves.flatMap((staff) => staff.getBarsOfStaff(voice));
const mixed = { "2": 2, "4": 4, "4r": 2, "8 8": 3, "4.": 2, "8": 2, "3:2/8": 1, "8r": 1, "~": 8 };

test("fixed questions are copies at the drill's tempo, and chance takes over behind them", () => {
  const config = configOf(RhythmReading, ["4/4"], { "4": 1, "8 8": 1 }, { tempo: 90 });
  config.addQuestion(...parseBars("1 | 2 2", parseTimeSignature("4/4")));
  const [fixed, drawn] = generate(RhythmReading, config, 2);
  expect(fixed!.toString()).toBe("[4/4, 90, [1/1]],[(4/4), 90, [1/2,1/2]]");
  expect(config.questions![0]![0]!.tempo).toBe(60);
  expect(drawn!.getMaxNumberOfNoteValuesPerStaff()).toBeGreaterThanOrEqual(4);
  expect([fixed!.isEndBarLineDisplayed(), drawn!.isEndBarLineDisplayed()]).toEqual([false, true]);
});

test("each staff has as many notes as the drill allows, and a mandatory element", () => {
  const config = configOf(RhythmImitation, ["4/4"], { "1r": 4, "2": 4, "4": 4, "!8 8": 1 });
  for (const staff of generate(RhythmImitation, config)) {
    expect(staff.getMaxNumberOfNoteValuesPerStaff()).toSatisfy((notes: number) => notes >= 3 && notes <= 6);
    expect(staff.getBars().flatMap((bar) => bar.elements)).toContain(NoteValue.EIGHTH);
    expect(staff.getBar(0, 0).getNumberOfNonSilentNoteValues()).toBeGreaterThan(0);
  }
});

test("a mandatory element that is never drawn is not waited for", () => {
  const config = configOf(RhythmImitation, ["4/4"], { "4": 4, "2": 4, "!8 8": 0 });
  expect(generate(RhythmImitation, config, 5)).toHaveLength(5);
});

test("an element waits for its starting question", () => {
  const config = configOf(RhythmDictations, ["4/4"], { "2": 1, "4": 1 });
  config.addRhythmElement(parseTimeSignature("4/4"), new RhythmElement(NoteValue.QUARTER_REST), 99, true, 5);
  const hasRest = generate(RhythmDictations, config, 6).map((staff) => staff.toString().includes("1/4R"));
  expect(hasRest).toEqual([false, false, false, false, true, true]);
});

test("a reading asks no staff twice in a row, also of tied notes", () => {
  const staves = generate(RhythmReading, configOf(RhythmReading, ["4/4"], { "1": 1, "2": 1, "~": 1 }));
  // The tie into the next staff was not there yet when that one was chosen.
  for (const staff of staves) staff.getLastBar()!.removeEndingTie();
  expect(staves.filter((staff, index) => staff.equals(staves[index - 1]))).toEqual([]);
});

test("a tie over a bar line joins two notes and has both its halves, also between staves", () => {
  // Few notes for two bars, so that many a bar is thrown away again.
  const config = configOf(TwoVoiceRhythmReading, ["3/4"], mixed, { minNumberOfNotes: 4, maxNumberOfNotes: 7 });
  const staves = generate(TwoVoiceRhythmReading, config);
  for (const bars of [barsOf(staves, 0), barsOf(staves, 1)]) {
    expect(bars.filter((bar) => bar.isStartingWithATie()).length).toBeGreaterThan(10);
    expect(bars.map((bar) => bar.isEndingWithATie())).toEqual([
      ...bars.slice(1).map((bar) => bar.isStartingWithATie()),
      false,
    ]);
    expect(bars.join("")).not.toMatch(/R,TIE|TIE,(3\(:2\)\{1\/8\},)?1\/\dD?R/);
  }
  const dictations = generate(RhythmDictations, configOf(RhythmDictations, ["2/4"], mixed));
  expect(dictations.filter((staff) => staff.getLastBar()!.isEndingWithATie())).toEqual([]);
});

describe("changes of meter", () => {
  test("a reading keeps a meter for two or three bars, and announces the next at the end of the staff", () => {
    const staves = generate(RhythmReading, configOf(RhythmReading, ["3/4", "4/4"], mixed));
    const numerators = barsOf(staves).map((bar) => bar.timeSignature.numerator);
    const lengths = numerators
      .join("")
      .match(/3+|4+/g)!
      .slice(0, -1)
      .map(({ length }) => length);
    expect(new Set(lengths)).toEqual(new Set([2, 3]));
    for (const [index, staff] of staves.slice(0, -1).entries()) {
      const next = staves[index + 1]!.getBar(0, 0).timeSignature;
      expect(staff.getCautionaryTimeSignature()).toBe(next === staff.getLastBar()!.timeSignature ? undefined : next);
    }
  });

  test.each([
    { type: MixedMetersType.EqualNoteDurations, tempos: ["3/4 60", "6/8 40"] },
    { type: MixedMetersType.EqualBeats, tempos: ["3/4 60", "6/8 60"] },
  ])("by rule $type the tempos are $tempos", ({ type, tempos }) => {
    const config = configOf(RhythmReading, ["3/4", "6/8"], mixed, { mixedMetersType: type });
    const bars = barsOf(generate(RhythmReading, config, 20));
    expect(new Set(bars.map((bar) => `${bar.timeSignature.toString()} ${bar.tempo}`))).toEqual(new Set(tempos));
  });

  test("left to chance, two voices keep one tempo, which stays below the highest or the user's own", () => {
    const options = { mixedMetersType: MixedMetersType.Random, tempo: 150, maxTempo: 132 };
    const staves = generate(TwoVoiceRhythmReading, configOf(TwoVoiceRhythmReading, ["3/4", "6/8"], mixed, options), 40);
    const [upper, lower] = [barsOf(staves, 0), barsOf(staves, 1)];
    expect(lower.map((bar) => bar.tempo)).toEqual(upper.map((bar) => bar.tempo));
    expect(Math.max(...upper.map((bar) => bar.tempo))).toBe(150);
    expect(upper.filter((bar, index) => bar.equals(lower[index]))).toEqual([]);
  });
});

test("left to chance, the tempo does not sink from one change of meter to the next", () => {
  const options = { mixedMetersType: MixedMetersType.Random, tempo: 60 };
  const config = configOf(RhythmReading, ["2/2", "4/16"], { "2": 1, "4": 1, "8": 1, "16": 1 }, options);
  const tempos = barsOf(generate(RhythmReading, config)).map(({ tempo }) => tempo);
  expect(Math.min(...tempos)).toBeGreaterThanOrEqual(30);
});

describe("dead ends", () => {
  test.each<Record<string, number>>([
    // What is never drawn cannot complete the dotted half.
    { "2": 1, "2.": 1, "4": 0 },
    // Nothing completes the bar behind a triplet of quarters that begins on the second beat.
    { "2": 1, "3:2/4": 4, "3:2/8 8 8 8": 1, "4": 4, "2.": 1 },
  ])("are left by stepping back: %o", (weights) => {
    const config = configOf(RhythmDictations, ["4/4"], weights, { minNumberOfNotes: 2, maxNumberOfBarsPerQuestion: 1 });
    for (const bar of barsOf(generate(RhythmDictations, config))) {
      const nanos = Bar.listNotes([bar]).reduce((sum, { durationNanos }) => sum + durationNanos, 0);
      expect(nanos / bar.getDuration()).toBeCloseTo(1, 6);
    }
  });

  test.each<{ what: string; meters?: string[]; weights: Record<string, number> }>([
    { what: "no meter", meters: [], weights: {} },
    { what: "no weight", weights: { "4": 0, "2": 0 } },
    { what: "only a tie", weights: { "~": 1 } },
    { what: "only rests", weights: { "1r": 1, "2r": 1 } },
    {
      what: "countless ways to a last beat that nothing fills",
      meters: ["11/8 (2+2+2+2+3)"],
      weights: Object.fromEntries(Array.from({ length: 200 }, (_, spaces) => [`8${" ".repeat(spaces + 1)}8`, 1])),
    },
  ])("a drill with $what has no staff", ({ meters = ["4/4"], weights }) => {
    const config = configOf(RhythmDictations, meters, weights);
    const place = { question: 1, previousStaff: undefined, isLastQuestion: true, barsWithSameTimeSignature: 0 };
    const commission = { ...place, type: RhythmDictations, config, random: createChance(1) };
    expect(DrillStaffGenerator.getStaff(commission)).toBeUndefined();
  });

  test("a tie over the bar line gives way where only a rest can follow", () => {
    const config = configOf(RhythmReading, ["2/4"], { "~": 16, "4r 4": 1, "4r 8 8": 1 });
    expect(generate(RhythmReading, config, 40)).toHaveLength(40);
  });
});

describe("options that contradict the elements give way", () => {
  interface Contradiction {
    what: string;
    type?: KIVDrillType;
    meters: string[];
    weights: Record<string, number>;
    options?: Partial<DrillConfig>;
    /** The fewest notes that a staff gets. */
    fewest?: number;
    /** The most notes that a staff gets. */
    notes: number;
    /** The fewest different staves among sixty. */
    choice: number;
  }

  test.each<Contradiction>([
    {
      what: "too little choice",
      type: RhythmReading,
      meters: ["2/4"],
      weights: { "4": 1, "2": 1 },
      notes: 8,
      choice: 3,
    },
    {
      what: "bars with too many notes",
      meters: ["4/4"],
      weights: { "8 8": 1, "16 16 16 16": 1 },
      notes: 10,
      choice: 4,
    },
    { what: "hardly any bar that is allowed", meters: ["4/4"], weights: { "1": 1, "16": 16 }, notes: 18, choice: 2 },
    { what: "one bar only", meters: ["3/4"], weights: { "2.": 1, "1": 1 }, notes: 6, choice: 1 },
    {
      what: "more notes than its bars have",
      meters: ["3/4"],
      weights: { "2": 1, "4": 1 },
      options: { minNumberOfNotes: 16, maxNumberOfNotes: 16 },
      fewest: 5,
      notes: 16,
      choice: 3,
    },
    {
      what: "one note more than leaves a choice",
      meters: ["3/4"],
      weights: { "2": 1, "4": 1, "8 8": 1 },
      options: { minNumberOfNotes: 6, maxNumberOfBarsPerQuestion: 1 },
      fewest: 5,
      notes: 6,
      choice: 4,
    },
    {
      what: "fewer notes than two of its bars have",
      type: RhythmDictations,
      meters: ["4/4"],
      weights: { "8 8": 1, "16 16 16 16": 1, "16 16 8": 1 },
      options: { minNumberOfBarsPerQuestion: 2, aimedNumberOfBarsPerQuestion: 2, numberOfQuestions: 60 },
      notes: 19,
      choice: 40,
    },
    {
      what: "a mandatory element that never fits",
      meters: ["3/4"],
      weights: { "4": 1, "2": 1, "!1": 1 },
      notes: 6,
      choice: 3,
    },
    { what: "rules that allow no bar", meters: ["7/8 (2+2+3)"], weights: { "4.": 1, "8r": 1 }, notes: 6, choice: 1 },
  ])("$what", ({ type = RhythmImitation, meters, weights, options, fewest = 1, notes, choice }) => {
    const config = configOf(type, meters, weights, options);
    makePlayable(type, config, createChance(1));
    expect(config.maxNumberOfNotes).toBe(notes);
    const staves = generate(type, config, 60);
    const counts = staves.map((staff) => staff.getMaxNumberOfNoteValuesPerStaff());
    expect(Math.min(...counts)).toBeGreaterThanOrEqual(fewest);
    expect(Math.max(...counts)).toBeLessThanOrEqual(notes);
    expect(
      new Set(
        staves.map((staff) =>
          staff
            .getBars()
            .map(({ elements }) => elements.join())
            .join("|"),
        ),
      ).size,
    ).toBeGreaterThanOrEqual(choice);
  });

  test("a meter that nothing fills never comes", () => {
    const config = configOf(RhythmReading, ["3/4", "4/4"], { "2": 1, "2r": 1, "1": 1 });
    makePlayable(RhythmReading, config, createChance(1));
    expect(
      new Set(barsOf(generate(RhythmReading, config, 20)).map(({ timeSignature }) => String(timeSignature))),
    ).toEqual(new Set(["4/4"]));
  });

  test.each([RhythmReading, RhythmDictations])(
    "drill type %i asks for mandatory elements only in the meter that has some, and the other comes, too",
    (type) => {
      const meter = parseTimeSignature("4/4");
      const config = configOf(type, ["3/4"], { "4": 9, "2": 9 });
      config.addTimeSignature(meter);
      const demanding = configOf(type, ["4/4"], { "4": 9, "2": 9, "!8 8": 1 });
      config.setRhythmElements(meter, demanding.getRhythmElements(meter)!);
      const staves = generate(type, config, 60);
      const inMeter = staves.filter((staff) => staff.getBars().some(({ timeSignature }) => timeSignature === meter));
      expect(inMeter.length).toBeGreaterThan(15);
      expect(inMeter.length).toBeLessThan(45);
      expect(inMeter.filter((staff) => !staff.toString().includes("1/8"))).toEqual([]);
    },
  );
});
