import { expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { Clef } from "../../music/pitch/Clef";
import { NoteName } from "../../music/pitch/NoteName";
import { CustomDrill } from "./CustomDrill";
import {
  getAvailableKeySignatures,
  getAvailableNotes,
  getDrillSmartKeyboardConfiguration,
  getNotesBeforeAChange,
} from "./customReadingDrill";

const read = (properties: string) => new CustomDrill(AppId.YOSK, `31|${properties}`);

test.each([
  { notes: "clefs=2|notePositions_2=0,2,4|focusOn=2", pool: "E4 G4 G4 B4" },
  { notes: "clefs=2|notePositions_2=0,1,2,3,4,5,6|focusOn=0", pool: "E4 E4 E4 E4 E4 F4 G4 A4 B4 C5 D5" },
  { notes: "clefs=2|notePositions_2=-2,0,1,2,3,4,5,6,7,8,9|focusOn=0", pool: "C4 E4 F4 G4 A4 B4 C5 D5 E5 F5 G5" },
  { notes: "clefs=2,4|notePositions_2=0,2,4|focusOn=2", pool: "E4 G4 B4" },
])("$notes draws from $pool", ({ notes, pool }) => {
  const names = getAvailableNotes(read(notes))
    .get(Clef.TrebleClef)!
    .map((note) => `${NoteName[note.getNote()]}${note.getOctave()}`);
  expect(names.join(" ")).toBe(pool);
});

// On the treble clef 0 is E4, the bottom line, and -2 is C4.
test.each([
  { range: "E4 to E5", positions: "0,7", start: NoteName.E, keys: 8 },
  { range: "C4 to B4", positions: "4,-2", start: NoteName.C, keys: 7 },
  { range: "E4 to C5", positions: "0,5", start: NoteName.D, keys: 6 },
  { range: "C4 to A4", positions: "-2,3", start: NoteName.C, keys: 8 },
  { range: "G4 to C5", positions: "2,5", start: NoteName.E, keys: 8 },
  { range: "B4 to C5", positions: "4,5", start: NoteName.F, keys: 8 },
  { range: "C4 to D5", positions: "-2,6", start: NoteName.C, keys: 8 },
  { range: "one note", positions: "3", start: NoteName.C, keys: 8 },
])("$range are played on $keys keys from $start", ({ positions, start, keys }) => {
  const drill = read(`clefs=2|notePositions_2=${positions}`);
  expect(getDrillSmartKeyboardConfiguration(drill)).toMatchObject({
    idealStartingNote: start,
    idealNumberOfKeys: keys,
  });
});

test("changes come neither too often nor too rarely", () => {
  const drill = read(
    "clefs=2|minimumNumberOfNotesBeforeAKeySignatureChange=1|maximumNumberOfNotesBeforeAClefChange=40",
  );
  expect(getNotesBeforeAChange(drill, "minimumNumberOfNotesBeforeAKeySignatureChange")).toBe(2);
  expect(getNotesBeforeAChange(drill, "maximumNumberOfNotesBeforeAClefChange")).toBe(32);
  expect(getNotesBeforeAChange(drill, "minimumNumberOfNotesBeforeAClefChange")).toBe(4);
  expect(getAvailableKeySignatures(drill)).toEqual([0]);
});
