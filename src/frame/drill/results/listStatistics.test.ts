import { expect, test } from "vitest";
import { NoteNaming } from "../../../core/choices/NoteNaming";
import type { ClefStatistics } from "../../../drills/run/ClefStatistics";
import { Clef } from "../../../music/pitch/Clef";
import { NoteName } from "../../../music/pitch/NoteName";
import { listClefStatistics, listItemStatistics, type StatisticsItem } from "./listStatistics";

/** Labels without a text are their keys; "label 3/4", and "label -" for what was never asked. */
const read = (items: readonly StatisticsItem[]) =>
  items.map((item) =>
    [item, ...item.subRows].map(({ label, counter }) =>
      [label, counter ? `${counter.right}/${counter.right + counter.wrong}` : "-"].join(" "),
    ),
  );

test("an interval asked only upwards shows that it was never asked downwards", () => {
  const items = {
    third: { name: "M3", sortOrder: 2, right: 3, wrong: 1, asc_right: 3, asc_wrong: 1 },
    second: { name: "M2", sortOrder: 1, right: 2, wrong: 0, "1_right": 2, "1_wrong": 0 },
  };
  expect(read(listItemStatistics(items))).toEqual([
    ["M2 2/2", "chord_1st_inversion 2/2"],
    ["M3 3/4", "drill_results_details_items_ascending 3/4", "drill_results_details_items_descending -"],
  ]);
});

test("what is raised in the symbol of a chord is raised here too", () => {
  const items = { seventh: { name: "m{7}", sortOrder: 1, right: 1, wrong: 0 } };
  expect(read(listItemStatistics(items))).toEqual([["m<sup>7</sup> 1/1"]]);
});

const clef = (sign: Clef, sortOrder: number): ClefStatistics => ({
  ...{ clef: sign, sortOrder, right: 4, wrong: 1 },
  notes: {
    F4: { note: NoteName.F, alteration: 0, octave: 4, sortOrder: 4406, right: 3, wrong: 0 },
    C4: { note: NoteName.C, alteration: 0, octave: 4, sortOrder: 4101, right: 1, wrong: 1 },
  },
});

test("notes stand under their clefs, or alone when there was one clef", () => {
  const treble = clef(Clef.TrebleClef, 1);
  const notes = ["Do4 1/2", "Fa4 (note_position_1) 3/3"];
  expect(read(listClefStatistics({ 2: treble }, NoteNaming.Latin))).toEqual(notes.map((note) => [note]));
  const both = listClefStatistics({ 1: clef(Clef.BassClef, 2), 2: treble }, NoteNaming.Latin);
  expect(read(both)).toEqual([
    ["Clef_g2 4/5", ...notes],
    ["Clef_f4 4/5", "Do4 1/2", "Fa4 3/3"],
  ]);
});
