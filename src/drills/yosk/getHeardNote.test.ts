import { expect, test } from "vitest";
import { ClassicSoundBank } from "../../core/ClassicSoundBank";
import { Clef } from "../../music/pitch/Clef";
import { readNote } from "../../music/pitch/notesForTests";
import { LowNotesAndAudio } from "../custom/LowNotesAndAudio";
import { getHeardNote } from "./getHeardNote";

const { NotSet, AddOctaveToAllNotes, AddOctaveToLowNotes, NoAudioForAllNotes, NoAudioForLowNotes } = LowNotesAndAudio;
const { Piano, Guitar } = ClassicSoundBank;
const { TrebleClef, BassClef } = Clef;

test.each([
  { written: "F#4", clef: TrebleClef, lowNotes: NotSet, bank: Piano, heard: "F#4" },
  { written: "F#4", clef: TrebleClef, lowNotes: NotSet, bank: Guitar, heard: "F#3" },
  { written: "F3", clef: BassClef, lowNotes: NotSet, bank: Guitar, heard: "F3" },
  { written: "B2", clef: TrebleClef, lowNotes: NotSet, bank: Guitar, heard: undefined },
  { written: "B#6", clef: TrebleClef, lowNotes: NotSet, bank: Piano, heard: undefined },
  { written: "Cb2", clef: BassClef, lowNotes: AddOctaveToLowNotes, bank: Piano, heard: "Cb3" },
  { written: "C2", clef: BassClef, lowNotes: AddOctaveToLowNotes, bank: Piano, heard: "C2" },
  { written: "C2", clef: BassClef, lowNotes: AddOctaveToAllNotes, bank: Piano, heard: "C3" },
  { written: "A1", clef: BassClef, lowNotes: NoAudioForLowNotes, bank: Piano, heard: undefined },
  { written: "A2", clef: BassClef, lowNotes: NoAudioForLowNotes, bank: Piano, heard: "A2" },
  { written: "A2", clef: BassClef, lowNotes: NoAudioForAllNotes, bank: Piano, heard: undefined },
])("$written (bank $bank, low notes $lowNotes) is heard as $heard", ({ written, clef, lowNotes, bank, heard }) => {
  expect(getHeardNote(readNote(written), clef, lowNotes, bank)?.toString()).toBe(heard);
});
