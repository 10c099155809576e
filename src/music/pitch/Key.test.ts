/*
 * Checks the chords that each mode offers: roots and chord types become symbols such as "Bb7",
 * degrees become roman numerals, and degree ids are built and taken apart again. The expected
 * strings follow the order of the degree tables, so adding or moving a degree changes them. The
 * last test covers an index past the end of a table and a mode that does not exist.
 */
import { expect, test } from "vitest";
import { Chord } from "./Chord";
import { Key } from "./Key";
import { KeyMode } from "./KeyMode";
import { Note } from "./Note";
import { readNote } from "./notesForTests";

test.each([
  { mode: KeyMode.Major, tonic: "C", sevenths: false, chords: "CM Dm Em FM GM Am B°" },
  { mode: KeyMode.Major, tonic: "Eb", sevenths: true, chords: "EbM7 Fm7 Gm7 AbM7 Bb7 Cm7 DØ" },
  { mode: KeyMode.Minor, tonic: "A", sevenths: false, chords: "Am B° CM Dm Em EM FM GM G#°" },
  { mode: KeyMode.Minor, tonic: "C", sevenths: true, chords: "Cm7 DØ EbM7 Fm7 Gm7 G7 AbM7 Bb7 B°7" },
  { mode: KeyMode.Minor, tonic: "G#", sevenths: true, chords: "G#m7 A#Ø BM7 C#m7 D#m7 D#7 EM7 F#7 F##°7" },
])("the chords on $tonic are $chords", ({ mode, tonic, sevenths, chords }) => {
  const key = new Key(mode);
  const names = Array.from({ length: key.getNumberOfChordDegrees() }, (_, index) => {
    // The octave is left out of the name. A major seventh above G# is spelled F##, not G, because
    // the letter has to be the seventh one.
    const root = key.getRootNote(index, readNote(tonic), new Note());
    return root.getName() + key.getChord(index, sevenths, new Chord()).toString();
  });
  expect(names.join(" ")).toBe(chords);
});

test.each([
  { mode: KeyMode.Major, sevenths: false, names: "I IIm IIIm IV V VIm VII°" },
  { mode: KeyMode.Major, sevenths: true, names: "IM{7} IIm{7} IIIm{7} IVM{7} V{7} VIm{7} VII{Ø}" },
  { mode: KeyMode.Minor, sevenths: false, names: "Im II° III IVm Vm V VI bVII VII°" },
  { mode: KeyMode.Minor, sevenths: true, names: "Im{7} II{Ø} IIIM{7} IVm{7} Vm{7} V{7} VIM{7} bVII{7} VII°{7}" },
])("degrees are called $names", ({ mode, sevenths, names }) => {
  expect(Key.getChordDegreesNames(mode, sevenths, "{", "}").join(" ")).toBe(names);
});

test.each([
  { mode: KeyMode.Major, sevenths: false, index: 3, id: 3 },
  { mode: KeyMode.Minor, sevenths: true, index: 5, id: 1105 },
])("degree $index has the id $id", ({ mode, sevenths, index, id }) => {
  // 1105 is 1 * 1000 for minor, 100 for the seventh chord and 5 for the index.
  expect(Key.getChordDegreeId(mode, sevenths, index)).toBe(id);
  expect([Key.getModeFromId(id), Key.isFourNotesFromId(id), Key.getIndexFromId(id)]).toEqual([mode, sevenths, index]);
});

test("a degree that the key lacks has no name and changes nothing", () => {
  const key = new Key(KeyMode.Major);
  expect(Key.getChordDegreeName(KeyMode.Major, false, 7, "", "")).toBe("");
  // Major has the indexes 0 to 6, so 7 finds no degree and the output note comes back as it was.
  expect(key.getRootNote(7, readNote("C4"), readNote("F#5")).toString()).toBe("F#5");
  expect(key.getChord(7, false, new Chord()).toString()).toBe("M");
  // The cast only satisfies the compiler; the constructor goes through setMode, which rejects the
  // 2 at run time.
  expect(() => new Key(2 as KeyMode)).toThrow("Illegal argument exception");
});
