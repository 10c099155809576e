import { expect, test } from "vitest";
import { Alteration } from "../../music/pitch/Alteration";
import { KeySignature } from "../../music/pitch/KeySignature";
import { NoteName } from "../../music/pitch/NoteName";
import { readNote } from "../../music/pitch/notesForTests";
import { isNamedRight, isPlayedRight, isStruckRight } from "./judgeNote";

const { C, F, A, B } = NoteName;
const { CMajor, DMajor, FMajor, CSharpMajor, GFlatMajor } = KeySignature;

test.each([
  { asked: "A4", key: DMajor, letter: A, isAltered: false, byName: true, byKey: true },
  { asked: "F#4", key: DMajor, letter: F, isAltered: false, byName: false, byKey: false },
  { asked: "F#4", key: DMajor, letter: F, isAltered: true, byName: true, byKey: true },
  { asked: "Bb4", key: FMajor, letter: B, isAltered: true, byName: true, byKey: false },
  { asked: "Bb4", key: FMajor, letter: A, isAltered: true, byName: false, byKey: true },
  { asked: "E#4", key: CSharpMajor, letter: F, isAltered: false, byName: false, byKey: true },
  { asked: "Cb5", key: GFlatMajor, letter: B, isAltered: false, byName: false, byKey: true },
  { asked: "C4", key: CMajor, letter: C, isAltered: true, byName: false, byKey: false },
])("$asked answered with letter $letter (altered: $isAltered)", ({ asked, key, letter, isAltered, byName, byKey }) => {
  expect(isNamedRight(readNote(asked), key, letter, isAltered)).toBe(byName);
  expect(isStruckRight(readNote(asked), letter, isAltered)).toBe(byKey);
});

test.each([
  { asked: "Bb3", played: "A#5", transposition: 0, checksOctave: false, isRight: true },
  { asked: "Bb3", played: "A#5", transposition: 0, checksOctave: true, isRight: false },
  { asked: "Bb3", played: "A3", transposition: 0, checksOctave: true, isRight: false },
  { asked: "Cb4", played: "B3", transposition: 0, checksOctave: true, isRight: true },
  { asked: "B#3", played: "C4", transposition: 0, checksOctave: true, isRight: true },
  // Clarinet in B flat, alto saxophone, guitar, tenor saxophone.
  { asked: "Bb3", played: "G#3", transposition: 2, checksOctave: true, isRight: true },
  { asked: "Bb3", played: "A#3", transposition: 2, checksOctave: false, isRight: false },
  { asked: "C5", played: "D#4", transposition: 9, checksOctave: true, isRight: true },
  { asked: "E4", played: "E4", transposition: 12, checksOctave: true, isRight: false },
  { asked: "C5", played: "A#3", transposition: 14, checksOctave: true, isRight: true },
  { asked: "C5", played: "B8", transposition: 2, checksOctave: false, isRight: undefined },
])("$played for $asked, written $transposition higher, octaves $checksOctave: $isRight", (row) => {
  const note = readNote(row.played);
  const key = { letter: note.getNote(), alteration: note.getAlteration(), octave: note.getOctave() };
  expect(isPlayedRight(readNote(row.asked), key, row.transposition, row.checksOctave)).toBe(row.isRight);
});

test.each([0, 9])("a key in octave %i is no answer", (octave) => {
  expect(
    isPlayedRight(readNote("C4"), { letter: C, alteration: Alteration.Natural, octave }, 12, false),
  ).toBeUndefined();
});
