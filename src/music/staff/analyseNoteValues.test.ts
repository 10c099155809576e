/*
 * Checks the beats, ties and tuplets that analyseNoteValues finds in bars written as text.
 */
import { expect, test } from "vitest";
import { analyseNoteValues } from "./analyseNoteValues";
import { staffOf } from "./staffForTests";

const analyse = (...bars: string[]) => analyseNoteValues(staffOf(bars).getBars());

test("a note value that ends with a beat ends in that beat", () => {
  const [bar] = analyse("4/4: 1/4D 1/8 1/2");
  const beats = bar!.map(({ startBeat, isAtTheStartOfABeat, endBeat, isAtTheEndOfABeat }) => [
    startBeat,
    isAtTheStartOfABeat,
    endBeat,
    isAtTheEndOfABeat,
  ]);
  // The eighth ends at 1/2, where the cursor is already in beat 3, yet its end beat has to be 2.
  expect(beats).toEqual([
    [1, true, 2, false],
    [2, false, 2, true],
    [3, true, 4, true],
  ]);
});

test("a tie over the bar line joins the notes on both sides", () => {
  const bars = analyse("2/4: TIE 1/4 1/4 TIE", "TIE 3(:2){1/4} 1/4 1/4 TIE 1/4");
  // The tuplet mark after the second bar's TIE is no note value, so the tie waits for the first
  // note behind it.
  expect(bars.flat().map(({ isATieEnd, isATieStart }) => [isATieEnd, isATieStart])).toEqual([
    [true, false],
    [false, true],
    [true, false],
    [false, true],
    [true, false],
  ]);
});

test("a tuplet reaches from its first to its last note", () => {
  const [bar] = analyse("2/4: 3(:2){1/8} 1/4 1/8 1/4");
  // A quarter lasts 1/4 * 2/3 = 1/6 here and fills two of the three eighths, so two notes complete
  // the tuplet.
  expect(bar!.map(({ isATupletStart, isATupletEnd, length }) => [isATupletStart, isATupletEnd, length])).toEqual([
    [true, false, 1 / 6],
    [false, true, 1 / 12],
    [false, false, 1 / 4],
  ]);
});
