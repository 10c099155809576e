import { expect, test } from "vitest";
import { NoteValuesOption } from "../../core/choices/NoteValuesOption";
import { createChance } from "../../core/utils/chance";
import { ClefPositions } from "../../music/pitch/ClefPositions";
import type { DrillContentProps } from "../DrillProps";
import { getNoteReadingDrillConfig } from "./configs/getNoteReadingDrillConfig";
import { arcadeDrill, classicDrill, customDrill } from "./drillsForTests";
import { continueSeries, startSeries } from "./noteSeries";

/** The first notes of a drill, even beyond its end. */
function write(props: DrillContentProps, length: number, noteValues = NoteValuesOption.QuarterNotes) {
  const config = { ...getNoteReadingDrillConfig(props), totalNumberOfQuestions: 0 };
  const random = createChance(7);
  const series = startSeries(config, random);
  return Array.from({ length }, (_, index) => {
    continueSeries(series, config, noteValues, random);
    series.notes.moveCursorPositionToNextNote();
    const note = series.notes.getDrillNoteAt(index)!;
    return {
      position: ClefPositions.getPositionOfNote(note.clef, note.note),
      clef: note.clef,
      key: note.keySignature,
      value: note.value,
    };
  });
}

const distinct = (values: readonly number[]) => [...new Set(values)].sort((one, other) => one - other);
const stepsOf = (notes: readonly { position: number }[]) =>
  notes.slice(1).map(({ position }, index) => Math.abs(position - notes[index]!.position));

/** For how many notes in a row a value stays the same. */
function stretches(values: readonly number[]): number[] {
  const starts = values.flatMap((value, index) => (value === values[index - 1] ? [] : [index]));
  return distinct(starts.slice(1).map((start, index) => start - starts[index]!));
}

test.each([
  { drill: "1.8.1", of: "clef", lengths: [4, 5, 6] },
  { drill: "3.10.3", of: "clef", lengths: [1, 2, 3] },
  { drill: "1.3.16", of: "key", lengths: [4, 5, 6] },
  { drill: "1.1.1", of: "position", lengths: [1, 2, 3] },
  { drill: "1.1.2", of: "position", lengths: [1] },
] as const)("in $drill the $of stays for $lengths notes", ({ drill, of, lengths }) => {
  expect(stretches(write(classicDrill(drill), 500).map((note) => note[of]))).toEqual(lengths);
});

test("the new note of a drill comes most often", () => {
  const notes = write(classicDrill("1.1.8"), 1000);
  const times = (place: number) => notes.filter(({ position }) => position === place).length;
  expect(times(8)).toBeGreaterThan(2 * times(2));
});

test("the bass clef is never asked for C flat 2, which no instrument has", () => {
  const lowestIn = (drill: string) => Math.min(...write(classicDrill(drill), 500).map(({ position }) => position));
  expect([lowestIn("1.7.10"), lowestIn("1.7.12")]).toEqual([-4, -3]);
});

test("an arcade drill widens from the middle line, and takes up more keys", () => {
  const notes = write(arcadeDrill(2), 600);
  expect(notes.slice(0, 9).every(({ position }) => Math.abs(position - 4) <= 2)).toBe(true);
  expect(notes.slice(0, 19).every(({ key }) => Math.abs(key) <= 2)).toBe(true);
  expect(distinct(notes.map(({ position }) => position))).toHaveLength(15);
  expect(distinct(notes.map(({ key }) => key))).toHaveLength(12);
});

test.each([
  { rule: "percentageOfForcedSeconds=100", steps: [1] },
  { rule: "maxIntervalNumber=3", steps: [1, 2, 3] },
  { rule: "maxIntervalNumber=2|focusOn=0", steps: [1, 2] },
  { rule: "maxIntervalNumber=2|notePositions_2=0,2,4,6,8", steps: [2] },
  // The highest note is out of reach, and leads back to one of the two next to it.
  { rule: "maxIntervalNumber=2|notePositions_2=0,1,2,3,4,8", steps: [1, 2, 4, 5] },
  { rule: "percentageOfForcedSeconds=100|focusOn=0", steps: [1] },
  { rule: "percentageOfForcedSeconds=0", steps: [1, 2, 3, 4, 5, 6] },
])("with $rule the notes move by $steps steps", ({ rule, steps }) => {
  expect(distinct(stepsOf(write(customDrill(`clefs=2|notePositions_2=0,1,2,3,4,5,6|${rule}`), 500)))).toEqual(steps);
});

test.each([
  { option: NoteValuesOption.HalfNotes, values: [2] },
  { option: NoteValuesOption.RandomValues, values: [1, 2, 4] },
])("option $option writes the values $values", ({ option, values }) => {
  expect(distinct(write(classicDrill("1.1.9"), 100, option).map(({ value }) => value))).toEqual(values);
});
