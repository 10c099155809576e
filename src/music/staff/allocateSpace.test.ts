/*
 * Checks how allocateSpace divides a width among bars and notes, from roomy staves to ones where
 * nothing fits. The staves are written as text, analysed into layouts and allocated, and the
 * results are compared as pixels.
 */
import { expect, test } from "vitest";
import { allocateSpace } from "./allocateSpace";
import { analyseNoteValues } from "./analyseNoteValues";
import { staffOf } from "./staffForTests";

function allocate(voices: readonly (readonly string[])[], noteAreaWidth: number, headWidth: number) {
  const contents = voices.map((text) => {
    const bars = staffOf(text).getBars();
    return { bars, layouts: analyseNoteValues(bars) };
  });
  const barShares = allocateSpace(contents, noteAreaWidth, headWidth);
  // Read only after allocateSpace, which writes startPosition into the layouts. Each start counts
  // from the left of its own bar, not of the staff.
  const starts = contents.map(({ layouts }) =>
    layouts.flatMap((bar, i) =>
      bar.map(({ startPosition }) => Math.round(noteAreaWidth * barShares[i]! * startPosition)),
    ),
  );
  return { barShares, starts };
}

test("a longer note has more room, but not as much more as it is longer", () => {
  // The half is left with 600 - 340 = 260 pixels, about one and a half times the 170 of a quarter.
  expect(allocate([["4/4: 1/4 1/4 1/2"]], 600, 20).starts).toEqual([[0, 170, 340]]);
});

test("a bar has room for its length and for its notes", () => {
  const [fourNotes, oneNote] = allocate([["4/4: 1/4 1/4 1/4 1/4", "1/1"]], 600, 20).barShares;
  // The first weights count notes by 0.4: half of the length and four of five notes give 0.6 * 0.5
  // + 0.4 * 0.8.
  expect(fourNotes).toBeCloseTo(0.62);
  expect(oneNote).toBeCloseTo(0.38);
});

test("notes come closer to equal distances until the shortest fit", () => {
  const bars = ["4/4: 1/16 1/16 1/16 1/16 1/4 1/2"];
  const [wide] = allocate([bars], 800, 20).starts as [number[]];
  const [tight] = allocate([bars], 120, 20).starts as [number[]];
  expect(wide[1]! / wide[5]!).toBeLessThan(tight[1]! / tight[5]!);
  expect(tight[1]).toBeGreaterThanOrEqual(16);
});

test("where nothing fits, all notes lack the same part of what they need", () => {
  const [[, afterDots, afterPlain]] = allocate([["4/4: 1/4DD 1/16 1/2"]], 30, 20).starts as [[number, number, number]];
  // Precision 0 accepts a difference below 0.5, which leaves room for starts rounded to whole
  // pixels.
  expect(afterDots / (afterPlain - afterDots)).toBeCloseTo(1.6 / 1.2, 0);
});

test("notes that sound together stand one above the other", () => {
  const upper = ["4/4: 1/4 3(:2){1/8} 1/8 1/8 1/8 1/2"];
  const lower = ["4/4: 1/8 1/8 1/4 1/4D 1/8"];
  const [above, below] = allocate([upper, lower], 500, 20).starts as [number[], number[]];
  // These pairs start at 0, 1/4 and 1/2 of the bar.
  expect([above[0], above[1], above[4]]).toEqual([below[0], below[2], below[3]]);
});
