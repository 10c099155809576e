import { expect, test } from "vitest";
import { Alteration } from "../pitch/Alteration";
import { Clef } from "../pitch/Clef";
import { KeySignature } from "../pitch/KeySignature";
import { Note } from "../pitch/Note";
import { QuestionStatus } from "../pitch/QuestionStatus";
import { ReadingNoteValue } from "../pitch/ReadingNoteValue";
import { NoteReadingDrillDataHelper } from "./NoteReadingDrillDataHelper";

/** "C4", or "C4/bass" and "C4/D" for another clef and key. */
function read(text: string) {
  const note = new Note("CDEFGAB".indexOf(text[0]!) + 1, Alteration.Natural, Number(text[1]));
  const clef = text.endsWith("/bass") ? Clef.BassClef : Clef.TrebleClef;
  const key = text.endsWith("/D") ? KeySignature.DMajor : KeySignature.CMajor;
  return [note, clef, key] as const;
}

function add(ring: NoteReadingDrillDataHelper, text: string): void {
  const [note, clef, keySignature] = read(text);
  ring.addDrillNote({ note, value: ReadingNoteValue.HalfNote, clef, keySignature });
}

test.each([
  { before: "C4", next: "C4", repeats: false, mayFollow: false },
  { before: "C4", next: "C5", repeats: false, mayFollow: true },
  { before: "C4", next: "C4/bass", repeats: false, mayFollow: true },
  { before: "C4", next: "C4/D", repeats: false, mayFollow: true },
  { before: "D4 C4 C4", next: "C4", repeats: true, mayFollow: true },
  { before: "C4 C4 C4", next: "C4", repeats: true, mayFollow: false },
  { before: "C5 C3 C4", next: "C4", repeats: true, mayFollow: false },
  { before: "C4 C4 C4", next: "C5", repeats: true, mayFollow: true },
  { before: "C4/bass C4 C4", next: "C4", repeats: true, mayFollow: true },
])("$next may follow $before: $mayFollow (repeats allowed: $repeats)", ({ before, next, repeats, mayFollow }) => {
  const ring = new NoteReadingDrillDataHelper();
  for (const text of before.split(" ")) add(ring, text);
  expect(ring.isRepeat(...read(next), repeats)).toBe(!mayFollow);
});

test("a note in another clef or key than the one before is a change", () => {
  const ring = new NoteReadingDrillDataHelper();
  for (const text of ["C4/bass", "D4/bass", "C4", "C4/D"]) add(ring, text);
  const notes = [0, 1, 2, 3].map((index) => ring.getDrillNoteAt(index)!);
  expect(notes.map((note) => note.isAClefChange)).toEqual([false, false, true, false]);
  expect(notes.map((note) => note.isAKeySignatureChange)).toEqual([false, false, false, true]);
});

test("a note that takes the place of an old one inherits neither its answer nor its index", () => {
  const ring = new NoteReadingDrillDataHelper();
  for (let index = 0; index < 32; index++) add(ring, index % 2 ? "C4" : "D4");
  ring.getDrillNoteAt(0)!.status = QuestionStatus.AnsweredWrongly;
  add(ring, "E4");
  expect(ring.getDrillNoteAt(32)!.status).toBe(QuestionStatus.NotYetAnswered);
  expect([0, 1, 32, 33].map((index) => ring.getDrillNoteAt(index)?.note.toString())).toEqual([
    undefined,
    "C4",
    "E4",
    undefined,
  ]);
});
