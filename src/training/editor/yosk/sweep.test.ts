/*
 * Plays pointer gestures on a row of five one-letter items, so that a selection can be written as
 * a string such as "bd". The first table maps a pointer position to its nearest item. The second
 * runs whole gestures through starting, extending and ending a sweep, and compares the selection
 * that results.
 */
import { expect, test } from "vitest";
import { endSweep, extendSweep, getColumnAt, startSweep } from "./sweep";

const items = ["a", "b", "c", "d", "e"];

test.each([
  { x: 0, item: "a" },
  { x: 0.199, item: "a" },
  { x: 0.2, item: "b" },
  { x: 0.999, item: "e" },
  { x: -0.3, item: "a" },
  { x: 1, item: "e" },
])("at $x of the width the pointer is nearest to $item", ({ x, item }) => {
  expect(items[getColumnAt({ items, selected: [] }, { x, y: 0.5 })]).toBe(item);
});

test.each([
  { gesture: "a click selects", before: "d", over: "b", end: [0.3, 0.5], after: "bd" },
  { gesture: "a click deselects one alone", before: "abc", over: "b", end: [0.3, 0.5], after: "ac" },
  { gesture: "a selecting drag deselects nothing", before: "c", over: "abcd", end: [0.7, 0.5], after: "abcd" },
  { gesture: "a deselecting drag selects nothing", before: "abd", over: "dcb", end: [0.3, 0.5], after: "a" },
  { gesture: "a quick drag skips nothing", before: "", over: "a", end: [0.7, 0.5], after: "abcd" },
  { gesture: "turning round takes nothing back", before: "", over: "cdcb", end: [0.3, 0.5], after: "bcd" },
  { gesture: "running over the right end counts", before: "", over: "de", end: [1.02, 0.5], after: "de" },
  { gesture: "running over the left end counts", before: "abce", over: "cb", end: [-0.1, 0.5], after: "e" },
  { gesture: "slipping off one item does not", before: "", over: "e", end: [1, 0.5], after: undefined },
  { gesture: "nor does it after unchanged ones", before: "de", over: "cde", end: [1.1, 0.5], after: undefined },
  { gesture: "leaving at the top does not", before: "", over: "abc", end: [0.5, -0.01], after: undefined },
  { gesture: "leaving at the bottom does not", before: "", over: "abc", end: [0.5, 1], after: undefined },
])("$gesture", ({ before, over, end, after }) => {
  const row = { items, selected: before.split("") };
  // The first letter is the pressed column and the rest are those reported while dragging. A click
  // has no rest, so the reduce below hands back the started sweep.
  const [pressed, ...passed] = over.split("").map((item) => items.indexOf(item));
  const sweep = passed.reduce(extendSweep, startSweep(row, pressed!));
  // The end point extends the sweep too: with "a" pressed and x at 0.7, column 3 is reached and a
  // to d are selected. Undefined means an abandoned sweep, not an empty selection.
  expect(endSweep(row, sweep, { x: end[0]!, y: end[1]! })?.join("")).toBe(after);
});
