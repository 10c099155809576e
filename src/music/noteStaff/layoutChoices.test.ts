/*
 * Checks where the note rows, clef rows and lone key signatures put their signs, by the numbers
 * and without painting. Each test lays out marks for a canvas of known size, then reads staff
 * positions and horizontal centres back from those marks.
 */
import { expect, test } from "vitest";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { listRange } from "../../core/utils/listNumbers";
import { NotesDisplayStyle } from "../notation/NotesDisplayStyle";
import { Clef } from "../pitch/Clef";
import { KeySignature } from "../pitch/KeySignature";
import { getNoteRowHeight, layoutClefRow, layoutLoneKeySignature, layoutNoteRow } from "./layoutChoices";
import { listMarks, middleX, readPosition } from "./readStaffForTests";

/**
 * Takes CSS pixels and rounds to whole canvas pixels, as the layout expects its canvas in its own
 * pixels.
 */
const canvasOf = (width: number, height: number, pixelRatio = 1) => ({
  style: new NotesDisplayStyle("modern"),
  theme: ThemeMode.Dark,
  width: Math.round(width * pixelRatio),
  height: Math.round(height * pixelRatio),
  pixelRatio,
});

// The outer ranges both reach ten positions beyond the staff, one below and one above, hence the
// same height; 0 to 9 reaches just one.
test.each([
  { from: -10, to: -1, height: 123 },
  { from: 0, to: 9, height: 73 },
  { from: 10, to: 18, height: 123 },
])("the notes from $from to $to stand whole, each in its own column, at every zoom", ({ from, to, height }) => {
  const positions = listRange(from, to);
  expect(getNoteRowHeight(positions, 11)).toBe(height);
  for (const pixelRatio of [0.67, 1, 1.1, 1.5, 2]) {
    const canvas = canvasOf(430, height, pixelRatio);
    // The spacing stays in CSS pixels because the layout scales it. At a ratio of 1.5 it rounds
    // 16.5 up to 17, so the staff grows slightly more than the canvas.
    const marks = layoutNoteRow(positions, 11, canvas);
    const heads = listMarks(marks, "whole");
    expect(heads.map((head) => readPosition(marks, head))).toEqual(positions);
    // A head in the middle of column 2 lies at about 2.5 column widths, which rounds down to 2.
    const columns = heads.map((head) => Math.floor((middleX(head) / canvas.width) * positions.length));
    expect(columns).toEqual([...positions.keys()]);
    expect(listMarks(marks).filter((mark) => mark.y < 0 || mark.y + mark.height > canvas.height)).toEqual([]);
  }
});

test("ledger lines begin beyond the spaces next to the staff, in the ink of the notes", () => {
  const marks = layoutNoteRow([-2, -1, 9, 10], 11, canvasOf(172, 100));
  const lines = listMarks(marks, "ledgerLine").map((line) => `${readPosition(marks, line)} ${line.color}`);
  expect(lines).toEqual(["-2 #AAAAAA", "10 #AAAAAA"]);
});

test("the C clefs stand on their lines", () => {
  const marks = layoutClefRow([Clef.AltoClef, Clef.TenorClef, Clef.SopranoClef], canvasOf(186, 108));
  const clefs = listMarks(marks, "cClef");
  // The middle line is 4 and a line counts two positions: one line up gives 6, two down give 0.
  expect(clefs.map((clef) => readPosition(marks, clef))).toEqual([4, 6, 0]);
  expect(clefs.map((clef) => Math.round(middleX(clef)))).toEqual([31, 93, 155]);
});

test.each([
  { key: KeySignature.GFlatMajor, sign: "flat", positions: [4, 7, 3, 6, 2, 5] },
  { key: KeySignature.FSharpMajor, sign: "sharp", positions: [8, 5, 9, 6, 3, 7] },
] as const)("six $sign signs are centred, as in the treble clef", ({ key, sign, positions }) => {
  const marks = layoutLoneKeySignature(key, canvasOf(66, 72));
  const signs = listMarks(marks, sign);
  expect(signs.map((mark) => readPosition(marks, mark))).toEqual(positions);
  // The first and last centres lie half a step and five and a half steps from the left edge of the
  // signature, which begins three steps before the middle, 33. The steps cancel out and leave 2 *
  // 33.
  expect(middleX(signs[0]!) + middleX(signs[5]!)).toBeCloseTo(66);
  expect(signs.filter(({ y }) => y < 0)).toEqual([]);
});
