/*
 * Checks the questions that are written in advance, for all classic drills together. They are
 * gathered into one flat list when the module loads, and each test runs a rule over it and
 * compares the offenders with an exact list, often an empty one. Most rules first join the bars of
 * a question into one row of items, so that figures and ties can reach over a bar line.
 */
import { expect, test } from "vitest";
import type { Bar } from "../../music/rhythm/Bar";
import type { MusicItem } from "../../music/rhythm/MusicItem";
import { NoteValue } from "../../music/rhythm/NoteValue";
import { RhythmElement } from "../../music/rhythm/RhythmElement";
import { parseItems } from "../../music/rhythm/rhythmNotation";
import { Tie } from "../../music/rhythm/Tie";
import { Tuplet } from "../../music/rhythm/Tuplet";
import type { DrillConfig, FixedQuestion } from "../rhythm/DrillConfig";
import { allClassicDrills, elementsOf } from "./catalogueForTests";

interface Question {
  readonly drill: string;
  readonly config: DrillConfig;
  readonly bars: FixedQuestion;
  /** Counted from 1. */
  readonly number: number;
}

/**
 * Drills without fixed questions add nothing, but their list must exist, if only as an empty one.
 */
const questions: Question[] = allClassicDrills.flatMap(({ name, config }) =>
  config.questions!.map((bars, index) => ({ drill: name, config, bars, number: index + 1 })),
);

/** Lists the questions that break a rule, as "1.1.1 #6". */
const exceptionsTo = (rule: (question: Question) => boolean) =>
  questions.filter((question) => !rule(question)).map(({ drill, number }) => `${drill} #${number}`);

/** A tie over a bar line counts once. */
const itemsOf = (bars: FixedQuestion) =>
  bars.flatMap((bar, index) => bar.elements.slice(index > 0 && bar.isStartingWithATie() ? 1 : 0));

/**
 * Compares by identity, which works because equal items are the same object however often they are
 * parsed. A figure longer than what is left meets undefined and does not match.
 */
const startsWith = (items: readonly MusicItem[], figure: readonly MusicItem[]) =>
  figure.every((item, index) => item === items[index]);

/**
 * Tries every figure that fits and goes back when the rest fails. With the figures 8 and 8 8 16
 * 16, the row 8 8 16 16 first takes two single eighths, gets stuck at the 16, and then succeeds
 * with the long figure. No figure may be empty, or the recursion would not end.
 */
const isMadeOf = (items: readonly MusicItem[], figures: readonly (readonly MusicItem[])[]): boolean =>
  items.length === 0 ||
  figures.some((figure) => startsWith(items, figure) && isMadeOf(items.slice(figure.length), figures));

test("every bar is full", () => {
  // Bars that are too long fail just like those that are too short.
  const isFull = (bar: Bar) => new RhythmElement(...bar.elements).fraction.isEqualToFraction(bar.timeSignature);
  expect(exceptionsTo(({ bars }) => bars.every(isFull))).toEqual([]);
});

test("a tie joins two notes, and stands on both sides of a bar line", () => {
  // Undefined counts as no note, so a tie at either end of a question fails.
  const isNote = (item: MusicItem | undefined) => item instanceof NoteValue && item.isNote();
  const hasSoundTies = ({ bars }: Question) => {
    // The mark of a tuplet stands before its notes and would otherwise come between a tie and the
    // note it leads to.
    const items = itemsOf(bars).filter((item) => !(item instanceof Tuplet));
    return (
      items.every((item, i) => !(item instanceof Tie) || (isNote(items[i - 1]) && isNote(items[i + 1]))) &&
      bars.every((bar, i) => bar.isStartingWithATie() === (bars[i - 1]?.isEndingWithATie() ?? false))
    );
  };
  expect(exceptionsTo(hasSoundTies)).toEqual([]);
});

/** Figures that questions take from other drills, mostly to show what the new one sounds like. */
const borrowed: Record<string, string[]> = {
  "1.5.6": ["4. 8"],
  "1.6.7": ["4. 16 16"],
  "2.5.1": ["16 16 16 8."],
  "2.5.7": ["8. 8."],
  "3.4.1": ["8. 16"],
  "4.2.4": ["3:2/8 4 8 ~ 3:2/8 8 4"],
  "4.4.1": ["4."],
  "4.4.4": ["~ 16. 32"],
  "4.5.7": ["3:2/8 8 8 8"],
};

test("every question is made of the elements of its drill and a few borrowed figures", () => {
  const isOfItsDrill = ({ drill, config, bars }: Question) => {
    const own = elementsOf(config).map(({ rhythmElement }) => rhythmElement.elements);
    // The extra figures are allowed in the named drill alone.
    return isMadeOf(itemsOf(bars), [...own, ...(borrowed[drill] ?? []).map(parseItems)]);
  };
  expect(exceptionsTo(isOfItsDrill)).toEqual([]);
});

test("every question holds what its drill teaches", () => {
  // One of the mandatory figures is enough, at any position. Drills that have none pass.
  const holdsMandatory = ({ config, bars }: Question) => {
    const items = itemsOf(bars);
    const figures = elementsOf(config).filter(({ mandatory }) => mandatory);
    return (
      figures.length === 0 ||
      figures.some(({ rhythmElement }) => items.some((_, i) => startsWith(items.slice(i), rhythmElement.elements)))
    );
  };
  // That one writes the double dot of the next question out with a tie.
  expect(exceptionsTo(holdsMandatory)).toEqual(["4.4.1 #4"]);
});

test("only a few questions go beyond the limits of their drill", () => {
  const keepsLimits = ({ config, bars }: Question) => {
    const notes = bars.reduce((sum, bar) => sum + bar.getNumberOfNoteValues(), 0);
    return (
      bars.length >= config.minNumberOfBarsPerQuestion &&
      bars.length <= config.maxNumberOfBarsPerQuestion &&
      notes >= config.minNumberOfNotes &&
      notes <= config.maxNumberOfNotes
    );
  };
  // Since the list is exact, a question that is brought back within the limits must also be
  // removed here.
  expect(exceptionsTo(keepsLimits)).toEqual([
    ...["1.1.1 #6", "1.1.1 #7", "1.1.1 #8", "1.2.1 #8", "1.5.1 #8", "1.6.4 #8", "1.6.7 #8", "1.8.7 #8"],
    ...["3.1.1 #4", "3.1.1 #8", "3.1.4 #7", "3.1.4 #8", "3.3.7 #5", "3.3.7 #7"],
  ]);
});

test("a question in an asymmetric meter is long enough to show its groups, and short enough to be remembered", () => {
  // Looks at level 3 only. The range is separate from the limits of the drill, so the exceptions
  // listed above for that level must still have 5 to 12 notes.
  const isOfGoodLength = ({ drill, bars }: Question) => {
    const notes = bars.reduce((sum, bar) => sum + bar.getNumberOfNoteValues(), 0);
    return !drill.startsWith("3.") || (notes >= 5 && notes <= 12);
  };
  expect(exceptionsTo(isOfGoodLength)).toEqual([]);
});

test("no question comes twice, except where a drill ends with a reprise", () => {
  // Finds the first question of the same drill with the same text. For a repeat this is an earlier
  // one, so its index differs from the question's own, which is its number less 1.
  const isNew = ({ config, bars, number }: Question) =>
    config.questions!.findIndex((other) => other.join() === bars.join()) === number - 1;
  expect(exceptionsTo(isNew)).toEqual([
    ...["2.1.1 #8", "2.6.4 #8"],
    ...["4.6.1 #6", "4.6.1 #7", "4.6.1 #8", "4.6.1 #9", "4.6.1 #10"],
  ]);
});
