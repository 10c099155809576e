/*
 * Lays out short still staffs with layoutSmallStaff and checks the marks that come back. Each test
 * goes through layOut, then picks marks by shape with listMarks and turns their pixels into staff
 * positions with readPosition. Because positions are measured against the lines drawn in the same
 * layout, most expectations don't depend on the staff spacing.
 */
import { expect, test } from "vitest";
import { NoteNaming } from "../../core/choices/NoteNaming";
import { NoteValuesOption } from "../../core/choices/NoteValuesOption";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { NotesDisplayStyle } from "../notation/NotesDisplayStyle";
import { Clef } from "../pitch/Clef";
import { KeySignature } from "../pitch/KeySignature";
import { layoutSmallStaff, type SmallStaffConfig } from "./layoutSmallStaff";
import { listMarks, middleX, readPosition } from "./readStaffForTests";

function layOut(config: SmallStaffConfig, pixelRatio = 1) {
  const size = { width: 244 * pixelRatio, height: 122 * pixelRatio, pixelRatio };
  return layoutSmallStaff(config, new NotesDisplayStyle("modern"), ThemeMode.Light, size);
}

// The label's side doesn't follow the stem alone: positions -1 and 2 both have their stems up, but
// one name stands above the staff and the other below. D at -1 hangs under the bottom line and
// needs no ledger line; C at -2 is the first that does.
test.each([
  { name: "F", position: -6, ledgerLines: [-2, -4, -6], stem: "up", stemTip: 4, label: "above" },
  { name: "C", position: -2, ledgerLines: [-2], stem: "up", stemTip: 5, label: "above" },
  { name: "D", position: -1, ledgerLines: [], stem: "up", stemTip: 6, label: "above" },
  { name: "G", position: 2, ledgerLines: [], stem: "up", stemTip: 9, label: "below" },
  { name: "B", position: 4, ledgerLines: [], stem: "down", stemTip: -3, label: "above" },
  { name: "F", position: 8, ledgerLines: [], stem: "down", stemTip: 1, label: "below" },
  { name: "D", position: 13, ledgerLines: [10, 12], stem: "down", stemTip: 4, label: "below" },
])("the $name at $position has its stem $stem and its name $label", ({ position, ...expected }) => {
  const marks = layOut({ notes: [position], displayNoteNames: true });
  // Marks come in the order in which they were engraved, so this relies on head, stem and label
  // being laid down in that order.
  const [head, stem, label] = listMarks(marks, "quarter", "stem", "label");
  const isUp = stem!.x > middleX(head!);
  expect(readPosition(marks, head!)).toBe(position);
  // A stem's tip is its upper edge when it points up and its lower edge otherwise. Height 0 makes
  // readPosition measure that edge instead of the stem's middle.
  expect({
    name: label!.label!.name,
    ledgerLines: listMarks(marks, "ledgerLine").map((line) => readPosition(marks, line)),
    stem: isUp ? "up" : "down",
    stemTip: readPosition(marks, { ...stem!, y: stem!.y + (isUp ? 0 : stem!.height), height: 0 }),
    label: readPosition(marks, label!) > 8 ? "above" : "below",
  }).toEqual(expected);
});

test.each([
  { noteValues: NoteValuesOption.WholeNotes, shapes: ["whole"] },
  { noteValues: NoteValuesOption.HalfNotes, shapes: ["half", "stem"] },
  { noteValues: NoteValuesOption.RandomValues, shapes: ["quarter", "stem"] },
])("the note values $noteValues give $shapes", ({ noteValues, shapes }) => {
  const marks = listMarks(layOut({ notes: [3], noteValues }));
  // The five staff lines are engraved first. Without a clef, and with position 3 inside the staff,
  // what follows is the note alone.
  expect(marks.slice(5).map(({ shape }) => shape)).toEqual(shapes);
});

// In the treble clef the same positions would be D and F.
test("notes are named in their clef and the chosen language", () => {
  const marks = layOut({ clef: Clef.BassClef, notes: [6, 1], displayNoteNames: true, language: NoteNaming.French });
  expect(listMarks(marks, "label").map(({ label }) => label!.name)).toEqual(["Fa", "La"]);
});

test("a centred clef goes to the left when a note comes, and the note stands behind the key signature", () => {
  const config = { clef: Clef.AltoClef, centered: true };
  expect(middleX(listMarks(layOut(config), "cClef")[0]!)).toBe(122);
  const marks = listMarks(
    layOut({ ...config, keySignature: KeySignature.DMajor, notes: [4] }),
    "cClef",
    "sharp",
    "quarter",
  );
  // With 0 digits the tolerance is half a pixel, since the clef's centre is rounded.
  expect(marks[0]!.x).toBeCloseTo(0, 0);
  expect(marks.map(middleX)).toEqual(marks.map(middleX).toSorted((a, b) => a - b));
});

test.each([1, 1.25, 2])("lines and stems lie on whole pixels at %d pixels for each of the page's", (pixelRatio) => {
  const marks = layOut({ notes: [-2, 11], forcedStaffSpacing: 12 }, pixelRatio);
  const [top, second] = listMarks(marks, "staffLine");
  // At a ratio of 1.25 this is 15 pixels.
  expect(second!.y - top!.y).toBe(12 * pixelRatio);
  const edges = [
    ...listMarks(marks, "staffLine", "ledgerLine").flatMap(({ y, height }) => [y, height]),
    ...listMarks(marks, "stem").flatMap(({ x, width }) => [x, width]),
  ];
  expect(edges.filter((edge) => !Number.isInteger(edge))).toEqual([]);
});
