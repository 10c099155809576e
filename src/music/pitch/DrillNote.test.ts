/*
 * Checks that copying one drill note onto another carries over the fields, yet leaves each with a
 * note object of its own.
 */
import { expect, test } from "vitest";
import { Clef } from "./Clef";
import { cloneInto, type DrillNote } from "./DrillNote";
import { KeySignature } from "./KeySignature";
import { readNote } from "./notesForTests";
import { QuestionStatus } from "./QuestionStatus";
import { ReadingNoteValue } from "./ReadingNoteValue";

/**
 * The changes are spread last, so they win over the defaults.
 */
const createDrillNote = (name: string, changes?: Partial<DrillNote>): DrillNote => ({
  note: readNote(name),
  value: ReadingNoteValue.QuarterNote,
  clef: Clef.TrebleClef,
  isAClefChange: false,
  keySignature: KeySignature.CMajor,
  isAKeySignatureChange: false,
  status: QuestionStatus.NotYetAnswered,
  answeredNanos: 0,
  arcadeMinimumSpeed: 0,
  arcadeTimeoutMs: 0,
  ...changes,
});

test("a copy of a drill note has a note of its own", () => {
  const source = createDrillNote("D4", { clef: Clef.AltoClef, status: QuestionStatus.AnsweredWrongly });
  const target = createDrillNote("C4");
  cloneInto(source, target);
  expect(target).toEqual(source);
  // If the two shared one note, this would move the source's D4 to octave 5 as well.
  target.note.setOctave(5);
  expect(source.note.toString()).toBe("D4");
});
