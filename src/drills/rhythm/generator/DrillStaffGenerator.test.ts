import { beforeEach, describe, expect, test, vi } from "vitest";
import { Log } from "../../../core/errors/Log";
import { KIVDrillType } from "../../../core/KIVDrillType";
import { createChance } from "../../../core/utils/chanceForTests";
import { Bar } from "../../../music/rhythm/Bar";
import { MixedMetersType } from "../../../music/rhythm/MixedMetersType";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { RhythmElement } from "../../../music/rhythm/RhythmElement";
import { parseBars, parseItems, parseTimeSignature } from "../../../music/rhythm/rhythmNotation";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { DrillConfig } from "../DrillConfig";
import { isAReadingDrill } from "../rhythmDrillTypes";
import { DrillStaffGenerator } from "./DrillStaffGenerator";

const { RhythmImitation, RhythmReading, RhythmDictations, TwoVoiceRhythmReading } = KIVDrillType;

beforeEach(() => {
  for (const level of ["V", "D", "I"] as const) vi.spyOn(Log, level).mockImplementation(() => {});
});

/** Elements are given with their weights; "!" makes one mandatory. */
function configOf(
  type: KIVDrillType,
  meters: string[],
  weights: Record<string, number>,
  options: Partial<DrillConfig> = {},
) {
  const config = Object.assign(DrillConfig.getDefaultConfig(type), { tempo: 60 }, options);
  for (const meter of meters.map(parseTimeSignature)) {
    config.addTimeSignature(meter);
    for (const [text, weight] of Object.entries(weights)) {
      config.addRhythmElement(
        meter,
        new RhythmElement(...parseItems(text.replace("!", ""))),
        weight,
        text.includes("!"),
      );
    }
  }
  return config;
}

/** The staves of a long run, in which a reading continues from one to the next. */
function generate(type: KIVDrillType, config: DrillConfig, count = 200): PositionedStaff[] {
  const random = createChance(1);
  const staves: PositionedStaff[] = [];
  for (let question = 1; question <= count; question++) {
    const meters = staves.flatMap((staff) => staff.getBarsOfStaff(0).map((bar) => bar.timeSignature));
    const lasted = meters.length - 1 - meters.findLastIndex((meter) => meter !== meters.at(-1));
    const previous = isAReadingDrill(type) ? staves.at(-1) : undefined;
    staves.push(DrillStaffGenerator.getStaff(type, config, question, previous, question === count, lasted, random)!);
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

  test.each<{ what: string; meters?: string[]; weights: Record<string, number>; options?: Partial<DrillConfig> }>([
    { what: "no meter", meters: [], weights: {} },
    { what: "no weight", weights: { "4": 0, "2": 0 } },
    { what: "only a tie", weights: { "~": 1 } },
    { what: "only rests", weights: { "1r": 1, "2r": 1 } },
    { what: "too many notes in every bar", weights: { "8": 1, "16": 1 } },
    { what: "one bar only", weights: { "2": 1 }, options: { minNumberOfNotes: 4 } },
    { what: "a mandatory element that never fits", meters: ["3/4"], weights: { "4": 1, "2": 1, "!1": 1 } },
    {
      what: "countless ways to a last beat that nothing fills",
      meters: ["11/8 (2+2+2+2+3)"],
      weights: Object.fromEntries(Array.from({ length: 200 }, (_, spaces) => [`8${" ".repeat(spaces + 1)}8`, 1])),
    },
  ])("a drill with $what has no staff", ({ meters = ["4/4"], weights, options }) => {
    const config = configOf(RhythmDictations, meters, weights, options);
    expect(
      DrillStaffGenerator.getStaff(RhythmDictations, config, 1, undefined, true, 0, createChance(1)),
    ).toBeUndefined();
  });
});
