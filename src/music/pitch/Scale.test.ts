/*
 * Checks `Scale` from three sides: how the notes above a tonic are spelled, what happens to the
 * output list, and which respelled answers pass. Scales and answers are written as text, which
 * `readNotes` turns into notes; results go back to text through `getName`, or by joining the notes
 * where octaves matter. The last table builds its expected notes with `getNotes`, so a scale that
 * is spelled wrongly can make cases fail there too.
 */
import { expect, test } from "vitest";
import type { Note } from "./Note";
import { readNote, readNotes } from "./notesForTests";
import { Scale } from "./Scale";
import { noScale, ScaleType } from "./ScaleType";

test.each([
  { type: ScaleType.Major, notes: "C D E F G A B" },
  { type: ScaleType.NaturalMinor, notes: "C D Eb F G Ab Bb" },
  { type: ScaleType.HarmonicMinor, notes: "C D Eb F G Ab B" },
  { type: ScaleType.MelodicMinor, notes: "C D Eb F G A B" },
  { type: ScaleType.MajorPentatonic, notes: "C D E G A" },
  { type: ScaleType.MinorPentatonic, notes: "C Eb F G Bb" },
  { type: ScaleType.Blues, notes: "C Eb F F# G Bb" },
  { type: ScaleType.WholeTone, notes: "C D E F# Ab Bb" },
  { type: ScaleType.Diminished, notes: "C D Eb F Gb Ab A B" },
  { type: ScaleType.Ionian, notes: "C D E F G A B" },
  { type: ScaleType.Dorian, notes: "C D Eb F G A Bb" },
  { type: ScaleType.Phrygian, notes: "C Db Eb F G Ab Bb" },
  { type: ScaleType.Lydian, notes: "C D E F# G A B" },
  { type: ScaleType.Mixolydian, notes: "C D E F G A Bb" },
  { type: ScaleType.Aeolian, notes: "C D Eb F G Ab Bb" },
  { type: ScaleType.Locrian, notes: "C Db Eb F Gb Ab Bb" },
  { type: ScaleType.DorianFlat2, notes: "C Db Eb F G A Bb" },
  { type: ScaleType.LydianAugmented, notes: "C D E F# G# A B" },
  { type: ScaleType.LydianDominant, notes: "C D E F# G A Bb" },
  { type: ScaleType.MixolydianFlat6, notes: "C D E F G Ab Bb" },
  { type: ScaleType.HalfDiminished, notes: "C D Eb F Gb Ab Bb" },
  { type: ScaleType.AlteredDominant, notes: "C Db Eb Fb Gb Ab Bb" },
  { type: ScaleType.LocrianNatural6, notes: "C Db Eb F Gb A Bb" },
  { type: ScaleType.IonianSharp5, notes: "C D E F G# A B" },
  { type: ScaleType.UkrainianDorian, notes: "C D Eb F# G A Bb" },
  { type: ScaleType.PhrygianDominant, notes: "C Db E F G Ab Bb" },
  { type: ScaleType.LydianSharp2, notes: "C D# E F# G A B" },
  { type: ScaleType.AlteredDiminished, notes: "C Db Eb Fb Gb Ab Bbb" },
  { type: ScaleType.DominantDiminished, notes: "C Db Eb E F# G A Bb" },
  { type: ScaleType.DoubleHarmonic, notes: "C Db E F G Ab B" },
  { type: ScaleType.HungarianMinor, notes: "C D Eb F# G Ab B" },
  { type: ScaleType.Major, notes: "F# G# A# B C# D# E#" },
  { type: ScaleType.NaturalMinor, notes: "Ab Bb Cb Db Eb Fb Gb" },
  { type: ScaleType.HarmonicMinor, notes: "G# A# B C# D# E F##" },
  { type: ScaleType.LydianSharp2, notes: "B C## D# E# F# G# A#" },
  { type: ScaleType.AlteredDominant, notes: "Db Ebb Fb Gbb Abb Bbb Cb" },
])("scale $type: $notes", ({ type, notes }) => {
  // The text serves twice: its first note is the tonic, and the whole of it is the expected
  // result.
  const [tonic] = readNotes(notes);
  const scale = new Scale(type).getNotes(tonic!, []);
  // Names are compared, not sounds: the `d4` above Db has to come out as Gbb, and an F would fail.
  expect(scale.map((note) => note.getName()).join(" ")).toBe(notes);
});

test("octaves follow the letters, and the tonic stays the object that was passed", () => {
  const tonic = readNote("Cb4");
  const notes = readNotes("A1 B1");
  // The list already holds two notes, so this also shows that old content is replaced and not
  // added to.
  new Scale(ScaleType.Major).getNotes(tonic, notes, true);
  // The octave number changes at the letter C and not at the pitch: Cb4 sounds like B3, and the
  // scale still ends on Cb5.
  expect(notes.join(" ")).toBe("Cb4 Db4 Eb4 Fb4 Gb4 Ab4 Bb4 Cb5");
  expect(notes[0]).toBe(tonic);
});

test("a scale that cannot be written leaves the notes as they were", () => {
  const notes = readNotes("A1 B1");
  // The second and third above Fb can still be written, as Gbb and Abb; the diminished fourth
  // would need a B with three flats. Some notes can thus be spelled before the error comes, which
  // is why `buildNotes` touches `output` only once it has them all.
  expect(() => new Scale(ScaleType.AlteredDominant).getNotes(readNote("Fb3"), notes)).toThrow(
    "A d4 from Fb implies a triple sharp or a triple flat!",
  );
  expect(notes.join(" ")).toBe("A1 B1");
  // The cast only quiets the type checker. The constructor checks the value at run time, before it
  // looks up any intervals.
  expect(() => new Scale(noScale as ScaleType)).toThrow("Illegal argument exception");
});

// The telling cases sound right and are still wrong. Blues may be respelled at index 3 only, so Gb
// passes for F#, but E# fails for F at index 2. AlteredDominant allows indexes 2 to 5: C# for Db
// at 1 and A# for Bb at 6 fail. F at index 3 fails as well, since it does not sound like Fb.
test.each([
  { type: ScaleType.Major, answer: "C D E F G A B", isCorrect: true },
  { type: ScaleType.Major, answer: "C D E F G A Cb", isCorrect: false },
  { type: ScaleType.Major, answer: "C D E F G A", isCorrect: false },
  { type: ScaleType.Major, answer: "C D E F G A B C", isCorrect: false },
  { type: ScaleType.Blues, answer: "C Eb F Gb G Bb", isCorrect: true },
  { type: ScaleType.Blues, answer: "C Eb E# F# G Bb", isCorrect: false },
  { type: ScaleType.AlteredDominant, answer: "C Db D# E F# G# Bb", isCorrect: true },
  { type: ScaleType.AlteredDominant, answer: "C C# D# E F# G# Bb", isCorrect: false },
  { type: ScaleType.AlteredDominant, answer: "C Db Eb Fb Gb Ab A#", isCorrect: false },
  { type: ScaleType.AlteredDominant, answer: "C Db Eb F Gb Ab Bb", isCorrect: false },
  { type: ScaleType.WholeTone, answer: "C D E Gb G# A#", isCorrect: true },
  { type: ScaleType.Diminished, answer: "C D D# F F# G# A B", isCorrect: true },
  { type: ScaleType.DominantDiminished, answer: "C C# D# E Gb G A A#", isCorrect: true },
])("$answer for scale $type, correct: $isCorrect", ({ type, answer, isCorrect }) => {
  const scale = new Scale(type);
  const expected: Note[] = scale.getNotes(readNote("C4"), []);
  // The lengths have to agree first, so six right notes, or seven and the octave, are no right
  // answer.
  expect(scale.isACorrectEnharmonicSet(expected, readNotes(answer))).toBe(isCorrect);
});
