/*
 * Checks how Chord spells, names, voices and inverts chords, and what it refuses. Notes go in and
 * out as text: readNote and readNotes parse them, and results are compared as joined strings.
 * Tests of spelling compare names without octaves, while tests of voicings include the octave,
 * because there the height of each note matters. Voicings are addressed by an inversion and a
 * position within it.
 */
import { expect, test, vi } from "vitest";
import { anyOpenPosition, anyPosition, Chord } from "./Chord";
import { ChordType } from "./ChordType";
import type { Note } from "./Note";
import { readNote, readNotes, pitchOf } from "./notesForTests";

/**
 * Leaves the octave out, unlike joining the notes themselves, which gives text such as "C4 E4 G4".
 */
const spell = (notes: readonly Note[]) => notes.map((note) => note.getName()).join(" ");
/**
 * Relies on the types being numbered from 0 to 43 without gaps. A new type needs a higher length
 * here, and a higher number in the refusal test below, which takes 44 as the first invalid one.
 */
const allTypes = Array.from({ length: 44 }, (_, type): ChordType => type);

// Notes stand in the order of the chord's steps and not by pitch within an octave: the D of add2
// comes before E, but the D of a ninth comes after the seventh. This order matters beyond
// spelling, because an inversion's number is the index of its bass in it. The thirteenths here
// hold no eleventh.
test.each([
  { type: ChordType.Major, symbol: "M", notes: "C E G" },
  { type: ChordType.Minor, symbol: "m", notes: "C Eb G" },
  { type: ChordType.Augmented, symbol: "+", notes: "C E G#" },
  { type: ChordType.Diminished, symbol: "°", notes: "C Eb Gb" },
  { type: ChordType.MajorSeventh, symbol: "M7", notes: "C E G B" },
  { type: ChordType.DominantSeventh, symbol: "7", notes: "C E G Bb" },
  { type: ChordType.MinorSeventh, symbol: "m7", notes: "C Eb G Bb" },
  { type: ChordType.MinorMajorSeventh, symbol: "mM7", notes: "C Eb G B" },
  { type: ChordType.HalfDiminishedSeventh, symbol: "Ø", notes: "C Eb Gb Bb" },
  { type: ChordType.DiminishedSeventh, symbol: "°7", notes: "C Eb Gb Bbb" },
  { type: ChordType.AugmentedMajorSeventh, symbol: "+M7", notes: "C E G# B" },
  { type: ChordType.AugmentedSeventh, symbol: "+7", notes: "C E G# Bb" },
  { type: ChordType.DominantSeventhFlatFive, symbol: "7b5", notes: "C E Gb Bb" },
  { type: ChordType.SuspendedSecond, symbol: "sus2", notes: "C D G" },
  { type: ChordType.AddedSecond, symbol: "add2", notes: "C D E G" },
  { type: ChordType.MinorAddedSecond, symbol: "madd2", notes: "C D Eb G" },
  { type: ChordType.SuspendedFourth, symbol: "sus4", notes: "C F G" },
  { type: ChordType.AddedFourth, symbol: "add4", notes: "C E F G" },
  { type: ChordType.MinorAddedFourth, symbol: "madd4", notes: "C Eb F G" },
  { type: ChordType.Sixth, symbol: "6", notes: "C E G A" },
  { type: ChordType.MinorSixth, symbol: "m6", notes: "C Eb G A" },
  { type: ChordType.SixNine, symbol: "6/9", notes: "C E G A D" },
  { type: ChordType.MinorSixNine, symbol: "m6/9", notes: "C Eb G A D" },
  { type: ChordType.MajorNinth, symbol: "M9", notes: "C E G B D" },
  { type: ChordType.MinorNinth, symbol: "m9", notes: "C Eb G Bb D" },
  { type: ChordType.DominantNinth, symbol: "9", notes: "C E G Bb D" },
  { type: ChordType.DominantFlatNinth, symbol: "7b9", notes: "C E G Bb Db" },
  { type: ChordType.DominantSharpNinth, symbol: "7#9", notes: "C E G Bb D#" },
  { type: ChordType.MajorEleventh, symbol: "M11", notes: "C E G B D F" },
  { type: ChordType.DominantEleventh, symbol: "11", notes: "C E G Bb D F" },
  { type: ChordType.MinorEleventh, symbol: "m11", notes: "C Eb G Bb D F" },
  { type: ChordType.MajorSharpEleventh, symbol: "M#11", notes: "C E G B D F#" },
  { type: ChordType.DominantSharpEleventh, symbol: "#11", notes: "C E G Bb D F#" },
  { type: ChordType.MajorThirteenth, symbol: "M13", notes: "C E G B D A" },
  { type: ChordType.MinorThirteenth, symbol: "m13", notes: "C Eb G Bb D A" },
  { type: ChordType.DominantThirteenth, symbol: "13", notes: "C E G Bb D A" },
  { type: ChordType.MinorSeventhFlatThirteenth, symbol: "m7b13", notes: "C Eb G Bb D Ab" },
  { type: ChordType.DominantFlatThirteenth, symbol: "7b13", notes: "C E G Bb D Ab" },
  { type: ChordType.MinorSeventhFlatNinthFlatThirteenth, symbol: "m7b9b13", notes: "C Eb G Bb Db Ab" },
  { type: ChordType.DominantFlatNinthFlatThirteenth, symbol: "7b9b13", notes: "C E G Bb Db Ab" },
  { type: ChordType.SuspendedSecondDominantSeventh, symbol: "7sus2", notes: "C D G Bb" },
  { type: ChordType.SuspendedSecondMajorSeventh, symbol: "M7sus2", notes: "C D G B" },
  { type: ChordType.SuspendedFourthDominantSeventh, symbol: "7sus4", notes: "C F G Bb" },
  { type: ChordType.SuspendedFourthMajorSeventh, symbol: "M7sus4", notes: "C F G B" },
])("C$symbol is $notes", ({ type, symbol, notes }) => {
  const chord = new Chord(type);
  expect(chord.toString()).toBe(symbol);
  expect(Chord.getName(type, "", "", true)).toBe(symbol);
  expect(spell(chord.getNotes(readNote("C3"), []))).toBe(notes);
});

// Each note keeps the letter that its interval asks for, even where a simpler name sounds the
// same. The raised fifth of B is F## and not G, and the lowered fifth of Gb is Dbb and not C.
test.each([
  { root: "F#", type: ChordType.DiminishedSeventh, notes: "F# A C Eb" },
  { root: "Ab", type: ChordType.MinorSeventh, notes: "Ab Cb Eb Gb" },
  { root: "Gb", type: ChordType.HalfDiminishedSeventh, notes: "Gb Bbb Dbb Fb" },
  { root: "B", type: ChordType.Augmented, notes: "B D# F##" },
  { root: "Eb", type: ChordType.DominantFlatNinthFlatThirteenth, notes: "Eb G Bb Db Fb Cb" },
])("$notes stand on $root", ({ root, type, notes }) => {
  expect(spell(new Chord(type).getNotes(readNote(root), []))).toBe(notes);
});

// The braces stand for whatever marks the start and end of the raised part. The compact form keeps
// a leading seventh on the line and raises just the addition, so {7b5} becomes 7{b5}; the M7 of a
// minor chord stays raised in both.
test.each([
  { type: ChordType.Augmented, raised: "+", compact: "+" },
  { type: ChordType.DominantSeventh, raised: "{7}", compact: "7" },
  { type: ChordType.MinorMajorSeventh, raised: "m{M7}", compact: "m{M7}" },
  { type: ChordType.HalfDiminishedSeventh, raised: "{Ø}", compact: "Ø" },
  { type: ChordType.DiminishedSeventh, raised: "°{7}", compact: "°7" },
  { type: ChordType.DominantSeventhFlatFive, raised: "{7b5}", compact: "7{b5}" },
  { type: ChordType.SuspendedFourthMajorSeventh, raised: "{M7sus4}", compact: "M7{sus4}" },
])("the raised part of $raised is marked, in lists as $compact", ({ type, raised, compact }) => {
  expect(new Chord(type).getName("{", "}")).toBe(raised);
  expect(new Chord(type).getName("{", "}", true)).toBe(compact);
});

test("all voicings rise from the bass of their inversion and hold nothing but notes of the chord", () => {
  // Faults are collected instead of asserted one by one, so that a single run names every voicing
  // that fails.
  const faults: string[] = [];
  for (const type of allTypes) {
    const chord = new Chord(type);
    // Spelled in root position, this serves twice: as the set of allowed names and, by index, as
    // the expected bass of each inversion.
    const names = chord.getNotes(readNote("C2"), []).map((note) => note.getName());
    for (const [inversion, positions] of Chord.getPositionsConstant(type).entries()) {
      for (const position of positions.keys()) {
        const notes: Note[] = [];
        chord.getPosition(readNote("C2"), inversion, position, notes);
        // The comparison is strict, so a pitch that is doubled in unison is a fault as well.
        const isRising = notes.every((note, i) => i === 0 || pitchOf(note) > pitchOf(notes[i - 1]!));
        const isOfTheChord = notes.every((note) => names.includes(note.getName()));
        // An empty voicing would pass both checks above, but it has no bass to match and is still
        // reported. Names are compared as spelled, so D# in place of Eb is a fault too.
        if (isRising && isOfTheChord && notes[0]?.getName() === names[inversion]) continue;
        faults.push(`${chord.toString()}, inversion ${inversion}, position ${position}: ${notes.join(" ")}`);
      }
    }
  }
  expect(faults).toEqual([]);
});

// The given note is the root, not the bass: from C4, the first inversion starts on E4 and the
// third inversion of a seventh chord on Bb4.
test.each([
  { type: ChordType.Major, inversion: 0, position: 2, notes: "C4 E4 G4 C5 E5" },
  { type: ChordType.Major, inversion: 1, position: 0, notes: "E4 G4 C5" },
  { type: ChordType.DominantSeventh, inversion: 3, position: 0, notes: "Bb4 C5 E5 G5" },
  { type: ChordType.MinorNinth, inversion: 0, position: 6, notes: "C4 Bb4 D5 Eb5 G5" },
])("position $position of inversion $inversion is voiced $notes", ({ type, inversion, position, notes }) => {
  // Starts with notes that belong to no expected voicing, to show that old contents are replaced
  // and not added to.
  const output = readNotes("A1 B1");
  expect(new Chord(type).getPosition(readNote("C4"), inversion, position, output)).toBe(position);
  expect(output.join(" ")).toBe(notes);
});

// Each inversion lifts the lowest note to the top. After four of them Bb3 D4 F4 Ab4 is an octave
// higher, and the fifth takes Bb4 to Bb5, which leaves D5 F5 Ab5 Bb5.
test.each([
  { notes: "C4 E4 G4", count: 0, inverted: "C4 E4 G4" },
  { notes: "C4 E4 G4", count: 1, inverted: "E4 G4 C5" },
  { notes: "Bb3 D4 F4 Ab4", count: 5, inverted: "D5 F5 Ab5 Bb5" },
])("$notes, inverted $count times, is $inverted", ({ notes: text, count, inverted }) => {
  const notes = readNotes(text);
  // Works on the array in place.
  Chord.invert(notes, count);
  expect(notes.join(" ")).toBe(inverted);
});

test("a voicing left to chance is any of them, or any but the close one", () => {
  const chord = new Chord(ChordType.Major);
  const draw = (position: number, chance: number) => {
    // Math.random stays below 1, so 0 and 0.999 stand for the two ends of its range. A second spy
    // on the same method just takes over the new value.
    vi.spyOn(Math, "random").mockReturnValue(chance);
    return chord.getPosition(readNote("C3"), 1, position, []);
  };
  // Position 5 is the last voicing of this inversion. The open draw starts at 1 because position 0
  // is the close voicing.
  expect([draw(anyPosition, 0), draw(anyPosition, 0.999)]).toEqual([0, 5]);
  expect([draw(anyOpenPosition, 0), draw(anyOpenPosition, 0.999)]).toEqual([1, 5]);
});

// The pair in "from" is the model's inversion and position. The new chord takes over the spread of
// the model's voicing but has its own notes, so a seventh chord after a close triad gains its Bb3.
// Its inversion may differ from the model's, as in the third row.
test.each([
  { model: ChordType.Major, from: [0, 0], type: ChordType.DominantSeventh, inversion: 0, notes: "C3 E3 G3 Bb3" },
  { model: ChordType.MajorSeventh, from: [0, 3], type: ChordType.Major, inversion: 0, notes: "C3 G3 C4 E4" },
  { model: ChordType.Major, from: [0, 13], type: ChordType.Major, inversion: 2, notes: "G3 C4 E4 G4 C5 E5" },
  { model: ChordType.Major, from: [0, 6], type: ChordType.Minor, inversion: 0, notes: "C3 G3 C4 Eb4 G4" },
])("chord $model in position $from leads on to $notes", ({ model, from, type, inversion, notes }) => {
  const [modelInversion, modelPosition] = from as [number, number];
  const output: Note[] = [];
  const chord = new Chord(type);
  chord.getPositionFromModel(readNote("C3"), inversion, new Chord(model), modelInversion, modelPosition, output);
  expect(output.join(" ")).toBe(notes);
});

test("what cannot be built is refused and leaves the notes as they were", () => {
  // Used as the output of several refused calls, so that one which wrote before it checked its
  // arguments would show up at the end. The notes lie so high that inverting them would ask for a
  // C9.
  const notes = readNotes("C8 E8");
  const triad = new Chord(ChordType.Augmented);
  // Wrapped in functions, so that each error is thrown inside its own expectation. A triad has
  // inversions 0 to 2, which makes 3 the first invalid one.
  const refusals = [
    () => new Chord(44 as ChordType),
    () => Chord.invert(notes, 1),
    () => triad.getPosition(readNote("C3"), 3, 0, notes),
    () => triad.getPosition(readNote("C3"), 0, 14, notes),
    () => triad.getPositionFromModel(readNote("C3"), 1, triad, 0, 14, notes),
  ];
  for (const refusal of refusals) expect(refusal).toThrow("Illegal argument exception");
  // The fifth above B# is F##, and the augmented chord raises it once more.
  expect(() => triad.getNotes(readNote("B#3"), notes)).toThrow("implies a triple sharp");
  expect(notes.join(" ")).toBe("C8 E8");
});
