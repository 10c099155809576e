import { expect, test } from "vitest";
import { NoteValuesOption } from "../../core/choices/NoteValuesOption";
import { createChance } from "../../core/utils/chance";
import { listRange } from "../../core/utils/listNumbers";
import type { Clef } from "../../music/pitch/Clef";
import { ClefPositions } from "../../music/pitch/ClefPositions";
import { findUnlikeChance } from "../compareWithChanceForTests";
import { countWrongGuesses } from "../guessersForTests";
import { getNoteReadingDrillConfig } from "./configs/getNoteReadingDrillConfig";
import { customDrill } from "./drillsForTests";
import { continueSeries, startSeries } from "./noteSeries";

const runsPerDrill = 12;
const notesPerRun = 48;
/** The editor proposes three stars for up to six. */
const wrongAnswersForThreeStars = 6;

const staff = listRange(0, 8).join();
const choices: readonly { notes: string; clefs: Readonly<Record<number, string>>; focus?: number }[] = [
  { notes: "the staff", clefs: { 2: staff } },
  { notes: "its lines", clefs: { 4: "0,2,4,6,8" } },
  { notes: "ledger lines below and above", clefs: { 2: [...listRange(-10, -1), ...listRange(9, 18)].join() } },
  { notes: "three notes", clefs: { 2: "0,4,9" } },
  { notes: "two pairs", clefs: { 4: "0,1,5,6" } },
  { notes: "one in focus that lies apart", clefs: { 2: "0,1,2,3,4,8" }, focus: 8 },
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

interface WrittenNote {
  readonly clef: Clef;
  readonly position: number;
}

const readConfig = (properties: string) =>
  getNoteReadingDrillConfig(customDrill(`${properties}|questions=${notesPerRun}`));

function write(properties: string, seed: number) {
  const config = readConfig(properties);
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
  ({ clefs, focus, rule }) => {
    const chosen = Object.entries(clefs).flatMap(([clef, notes]) => notes.split(",").map((note) => `${clef}: ${note}`));
    const positions = Object.entries(clefs).map(([clef, notes]) => `notePositions_${clef}=${notes}`);
    const inFocus = focus === undefined ? [] : [`focusOn=${focus}`];
    const properties = [`clefs=${Object.keys(clefs).join()}`, ...positions, ...inFocus, rule].join("|");
    let missing = 0;
    for (let seed = 1; seed <= runsPerDrill; seed++) {
      const notes = write(properties, seed * 1000);
      missing += chosen.length - new Set(notes.map(({ clef, position }) => `${clef}: ${position}`)).size;
      expect(countWrongGuesses(notes.map(({ answer }) => answer))).toBeGreaterThan(wrongAnswersForThreeStars);
    }
    // Of twenty notes, chance may leave some for the next run.
    expect(missing).toBeLessThanOrEqual(chosen.length < 18 ? 0 : runsPerDrill);
  },
);

test.each([
  // Where every way leads over a neighbour, that comes as often.
  { notes: "0,1,2,3,4,5,6", focus: 0, except: "percentageOfForcedSeconds=100" },
  { notes: "0,1,2,3,4,5,6", focus: 1, except: "percentageOfForcedSeconds=100" },
  { notes: "0,1,2,3,4,5,6", focus: 3 },
  { notes: "0,2,4,6,8", focus: 0, except: "maxIntervalNumber=2" },
])("among $notes, note $focus comes most often when it is in focus", ({ notes, focus, except }) => {
  const countPositions = (properties: string) => {
    const runs = listRange(1, 40).map((seed) => write(`clefs=2|notePositions_2=${notes}|${properties}`, seed * 1000));
    const positions = runs.flat().map(({ position }) => position);
    return notes.split(",").map((note) => positions.filter((position) => position === Number(note)).length);
  };
  for (const rule of rules.slice(0, 5)) {
    const place = notes.split(",").indexOf(String(focus));
    const counts = countPositions(`focusOn=${focus}|${rule}`);
    expect(counts[place], rule).toBeGreaterThan(1.3 * countPositions(rule)[place]!);
    if (rule !== except) expect(counts[place], rule).toBe(Math.max(...counts));
  }
});

/** The same drill by chance alone: any note but the last one, as far as the rule allows it. */
function writeByChance(properties: string, seed: number): WrittenNote[] {
  const { availableClefs, availableNotes, maxIntervalNumber, getDifficulty } = readConfig(properties);
  const random = createChance(seed);
  const written: WrittenNote[] = [];
  let [clef, notesLeft] = [availableClefs[0]!, 0];
  while (written.length < notesPerRun) {
    if (notesLeft === 0) {
      clef = availableClefs.find((other) => other !== clef) ?? clef;
      notesLeft = availableNotes.get(clef)!.length === 1 ? 1 : 4 + random(3);
    }
    notesLeft--;
    const last = written.at(-1);
    const positions = availableNotes.get(clef)!.map((note) => ClefPositions.getPositionOfNote(clef, note));
    const listWithin = (steps: number) =>
      positions.filter(
        (position) =>
          last?.clef !== clef || (position !== last.position && Math.abs(position - last.position) <= steps),
      );
    const isSecondForced = random(100) < getDifficulty(1).percentageOfForcedSeconds;
    const seconds = isSecondForced ? [...new Set(listWithin(1))] : [];
    const near = seconds.length > 0 ? seconds : listWithin(maxIntervalNumber || Infinity);
    written.push({ clef, position: near[random(near.length)]! });
  }
  return written;
}

test.each([
  { notes: "the staff", properties: `clefs=2|notePositions_2=${staff}` },
  { notes: "its lines", properties: "clefs=4|notePositions_4=0,2,4,6,8" },
  { notes: "fifteen notes", properties: `clefs=2|notePositions_2=${listRange(-3, 11).join()}` },
  { notes: "the staff in two clefs", properties: `clefs=2,4|notePositions_2=${staff}|notePositions_4=${staff}` },
  { notes: "the staff and a single bass note", properties: `clefs=2,4|notePositions_2=${staff}|notePositions_4=10` },
  { notes: "the staff, its lowest note in focus", properties: `clefs=2|notePositions_2=${staff}|focusOn=0` },
  { notes: "the staff, its middle note in focus", properties: `clefs=2|notePositions_2=${staff}|focusOn=4` },
])("$notes: notes, steps and scales come as by chance", ({ properties }) => {
  const odd = [...rules.slice(0, 4), "percentageOfForcedSeconds=80"].flatMap((rule) => {
    const [runs, byChance] = [write, writeByChance].map((play) =>
      listRange(1, 100).map((seed) => play(`${properties}|${rule}`, seed * 1000)),
    ) as [WrittenNote[][], WrittenNote[][]];
    const listNotes = (run: readonly WrittenNote[]) => run.map(({ clef, position }) => `${clef}: ${position}`);
    /** The same step several times in a row is a scale. */
    const listSteps = (run: readonly WrittenNote[]) =>
      run.slice(1).map(({ clef, position }, place) => {
        const earlier = run[place]!;
        return clef === earlier.clef ? `step ${position - earlier.position}` : "another clef";
      });
    return [
      ...findUnlikeChance(runs.map(listNotes), byChance.map(listNotes)),
      ...findUnlikeChance(runs.map(listSteps), byChance.map(listSteps)),
    ].map((difference) => `${rule}: ${difference}`);
  });
  expect(odd).toEqual([]);
});
