/*
 * Pins down drawMelody with melodies that can be foretold. In each row the limits and moves leave
 * at most one step open at a time, so the outcome does not hang on chance: a row gives either one
 * certain melody or nothing. The rows lead the walk up, down, off both ends of the instruments and
 * into a long alternation.
 */
import { expect, test } from "vitest";
import { Interval } from "../../../music/pitch/Interval";
import { readNote } from "../../../music/pitch/notesForTests";
import { drawMelody } from "./drawMelody";
import { createChance } from "../../../core/utils/chance";

/**
 * With the tonic these make five positions to the octave. A move of 5 therefore leaps a whole
 * octave, from B5 to B6, and the next one would leave the instruments.
 */
const intervals = Interval.parseList("M2 M3 P5 M6");

test.each([
  { tonic: "C3", moves: [1], lowLimit: 0, highLimit: 9, numberOfNotes: 7, melody: "C3 D3 E3 G3 A3 C4 D4" },
  { tonic: "C3", moves: [-1], lowLimit: -9, highLimit: 0, numberOfNotes: 6, melody: "C3 A2 G2 E2 D2 C2" },
  // Below C2 and above octave 6 the instruments end.
  { tonic: "C3", moves: [-1], lowLimit: -9, highLimit: 0, numberOfNotes: 7, melody: undefined },
  { tonic: "B5", moves: [5], lowLimit: 0, highLimit: 15, numberOfNotes: 3, melody: undefined },
  { tonic: "C3", moves: [1, -1], lowLimit: 0, highLimit: 1, numberOfNotes: 5, melody: "C3 D3 C3 D3 C3" },
  { tonic: "C3", moves: [1, -1], lowLimit: 0, highLimit: 1, numberOfNotes: 6, melody: undefined },
])("$numberOfNotes notes by steps of $moves from $tonic", ({ tonic, moves, melody, ...rules }) => {
  // When the walk gets stuck, the optional call passes undefined on, which is what the rows
  // without a melody expect.
  const notes = drawMelody(readNote(tonic), intervals, { ...rules, availableMoves: moves }, createChance(1));
  expect(notes?.join(" ")).toBe(melody);
});
