import { expect, test } from "vitest";
import { Alteration } from "../../music/pitch/Alteration";
import { NoteName } from "../../music/pitch/NoteName";
import { readNote } from "../../music/pitch/notesForTests";
import { isNamedRight, isPlayedRight, isStruckRight } from "./judgeNote";

function readKey(name: string) {
  const note = readNote(name);
  return { letter: note.getNote(), alteration: note.getAlteration(), octave: note.getOctave() };
}

test.each([
  { asked: "A4", given: "A4", byName: true, byKey: true },
  { asked: "F#4", given: "F4", byName: false, byKey: false },
  { asked: "F#4", given: "F#4", byName: true, byKey: true },
  { asked: "Bb4", given: "A#4", byName: false, byKey: true },
  { asked: "E#4", given: "F4", byName: false, byKey: true },
  { asked: "Cb5", given: "B4", byName: false, byKey: true },
  { asked: "C4", given: "C#4", byName: false, byKey: false },
])("$given for $asked: as a name $byName, as a key $byKey", ({ asked, given, byName, byKey }) => {
  const { letter, alteration } = readKey(given);
  expect(isNamedRight(readNote(asked), letter, alteration)).toBe(byName);
  expect(isStruckRight(readNote(asked), letter, alteration)).toBe(byKey);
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
  expect(isPlayedRight(readNote(row.asked), readKey(row.played), row.transposition, row.checksOctave)).toBe(
    row.isRight,
  );
});

test.each([0, 9])("a key in octave %i is no answer", (octave) => {
  expect(
    isPlayedRight(readNote("C4"), { letter: NoteName.C, alteration: Alteration.Natural, octave }, 12, false),
  ).toBeUndefined();
});
