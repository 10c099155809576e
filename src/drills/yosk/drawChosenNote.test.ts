import { expect, test } from "vitest";
import { NoteValuesOption } from "../../core/choices/NoteValuesOption";
import { createChance } from "../../core/utils/chanceForTests";
import { listRange } from "../../core/utils/listNumbers";
import { ClefPositions } from "../../music/pitch/ClefPositions";
import { countWrongGuesses } from "../guessersForTests";
import { getNoteReadingDrillConfig } from "./configs/getNoteReadingDrillConfig";
import { customDrill } from "./drillsForTests";
import { continueSeries, startSeries } from "./noteSeries";

const runsPerDrill = 12;
const notesPerRun = 48;
/** The editor proposes three stars for up to six. */
const wrongAnswersForThreeStars = 6;

const staff = listRange(0, 8).join();
const choices: readonly { notes: string; clefs: Readonly<Record<number, string>> }[] = [
  { notes: "the staff", clefs: { 2: staff } },
  { notes: "its lines", clefs: { 4: "0,2,4,6,8" } },
  { notes: "ledger lines below and above", clefs: { 2: [...listRange(-10, -1), ...listRange(9, 18)].join() } },
  { notes: "three notes", clefs: { 2: "0,4,9" } },
  { notes: "two pairs", clefs: { 4: "0,1,5,6" } },
  { notes: "two neighbours", clefs: { 2: "2,3" } },
  { notes: "two clefs", clefs: { 2: staff, 4: staff } },
  { notes: "two notes in each clef", clefs: { 2: "2,5", 4: "3,6" } },
  { notes: "one note in each clef", clefs: { 2: "2", 4: "6" } },
];
const rules = [
  "percentageOfForcedSeconds=0",
  "maxIntervalNumber=2",
  "maxIntervalNumber=7",
  "percentageOfForcedSeconds=30",
  "percentageOfForcedSeconds=100",
  "minimumNumberOfNotesBeforeAClefChange=1|maximumNumberOfNotesBeforeAClefChange=3|maxIntervalNumber=7",
];

function write(properties: string, seed: number) {
  const config = getNoteReadingDrillConfig(customDrill(`${properties}|questions=${notesPerRun}`));
  const random = createChance(seed);
  const series = startSeries(config, random);
  return Array.from({ length: notesPerRun }, (_, index) => {
    continueSeries(series, config, NoteValuesOption.QuarterNotes, random);
    series.notes.moveCursorPositionToNextNote();
    const { clef, note } = series.notes.getDrillNoteAt(index)!;
    return { clef, position: ClefPositions.getPositionOfNote(clef, note), answer: String(note.getNote()) };
  });
}

test.each(choices.flatMap((choice) => rules.map((rule) => ({ ...choice, rule }))))(
  "with $notes and $rule, all notes come and nobody can guess them",
  ({ clefs, rule }) => {
    const chosen = Object.entries(clefs).flatMap(([clef, notes]) => notes.split(",").map((note) => `${clef}: ${note}`));
    const positions = Object.entries(clefs).map(([clef, notes]) => `notePositions_${clef}=${notes}`);
    const properties = [`clefs=${Object.keys(clefs).join()}`, ...positions, rule].join("|");
    for (let seed = 1; seed <= runsPerDrill; seed++) {
      const notes = write(properties, seed * 1000);
      const come = new Set(notes.map(({ clef, position }) => `${clef}: ${position}`));
      // Of twenty notes, chance may leave one for the next run.
      expect(chosen.length - come.size).toBeLessThanOrEqual(chosen.length < 18 ? 0 : 1);
      expect(countWrongGuesses(notes.map(({ answer }) => answer))).toBeGreaterThan(wrongAnswersForThreeStars);
    }
  },
);

test.each([
  { notes: "0,1,2,3,4,5,6", focus: 0 },
  { notes: "0,1,2,3,4,5,6", focus: 1 },
  { notes: "0,1,2,3,4,5,6", focus: 3 },
  { notes: "0,2,4,6,8", focus: 0 },
])("among $notes, note $focus comes most often when it is in focus", ({ notes, focus }) => {
  for (const rule of rules.slice(0, 5)) {
    const properties = `clefs=2|notePositions_2=${notes}|focusOn=${focus}|${rule}`;
    const positions = listRange(1, 40).flatMap((seed) =>
      write(properties, seed * 1000).map(({ position }) => position),
    );
    const countOf = (note: number) => positions.filter((position) => position === note).length;
    const others = notes
      .split(",")
      .map(Number)
      .filter((note) => note !== focus);
    expect(countOf(focus), rule).toBeGreaterThan(Math.max(...others.map(countOf)));
  }
});

test("a clef with a single note gives way to the other one at once", () => {
  const notes = write(`clefs=2,4|notePositions_2=${staff}|notePositions_4=10`, 1000);
  const isSingle = notes.map(({ clef }) => clef === 4);
  expect(isSingle).toContain(true);
  expect(isSingle.some((single, place) => single && isSingle[place - 1])).toBe(false);
});
