import { describe, expect, test } from "vitest";
import { NoteNaming } from "../../core/choices/NoteNaming";
import { NotesDisplayStyle } from "../notation/NotesDisplayStyle";
import { Clef } from "../pitch/Clef";
import { ClefPositions } from "../pitch/ClefPositions";
import { KeySignature } from "../pitch/KeySignature";
import { KeySignatures } from "../pitch/KeySignatures";
import type { NoteStaffMark } from "./NoteStaffMarks";
import { listMarks, middleX, readCursorNote, readPosition } from "./readStaffForTests";
import { WrittenDrill, type WrittenNote } from "./scrollingStaffForTests";

const clefs = [Clef.G2, Clef.F4, Clef.C3, Clef.C4, Clef.C1, Clef.C2, Clef.F3, Clef.G1, Clef.F5];
const keys: KeySignature[] = [7, 0, -7, 6, -6, 5, 0, -5, 4, -4, 3, -3, 2, -2, 1, -1];
/** Long enough for any staff to come to rest. */
const settleMs = 6000;

function write(length: number, getSigns: (index: number) => Partial<WrittenNote> = () => ({})): WrittenNote[] {
  return Array.from({ length }, (_, index) => ({ position: ((index * 5) % 13) - 2, ...getSigns(index) }));
}

const inClefs = (run: number) => write(45, (index) => ({ clef: clefs[Math.floor(index / run) % clefs.length] }));
const inKeys = (run: number) => write(64, (index) => ({ key: keys[Math.floor(index / run) % keys.length] }));

function nameOf({ position, clef = Clef.TrebleClef, key = KeySignature.CMajor }: WrittenNote): string {
  const note = ClefPositions.getNoteAt(clef, position);
  note.setAlteration(KeySignatures.getAlteration(key, note.getNote()));
  return note.toString();
}

const find = (drill: WrittenDrill, ...shapes: NoteStaffMark["shape"][]) => listMarks(drill.renderer.marks, ...shapes);
const cursorX = (drill: WrittenDrill) => find(drill, "cursor").map(middleX)[0];
const read = (drill: WrittenDrill) => readCursorNote(drill.renderer.marks)?.toString();

function waitForCursor(drill: WrittenDrill): WrittenDrill {
  for (let frame = 0; frame < 600 && !drill.renderer.isCursorDisplayed(); frame++) drill.wait(0);
  return drill;
}

describe("what is drawn can be read", () => {
  test.each(clefs)("every letter in every key of clef %d", (clef) => {
    for (const key of keys) {
      const notes = write(7, (position) => ({ position, clef, key }));
      const drill = new WrittenDrill(notes, { animatedSheetMusic: false });
      for (const note of notes) {
        expect(read(drill.wait(0))).toBe(nameOf(note));
        drill.answer();
      }
    }
  });

  const streams = [
    { changes: "a new clef at every fourth note", notes: inClefs(4) },
    { changes: "a new clef at every note", notes: inClefs(1) },
    { changes: "a new key at every fourth note", notes: inKeys(4) },
    { changes: "a new key at every note", notes: inKeys(1) },
  ];
  const paces = [
    { pace: "by a slow player", answerMs: 2500, animatedSheetMusic: true },
    { pace: "at two answers a second", answerMs: 500, animatedSheetMusic: true },
    { pace: "at eight answers a second", answerMs: 117, animatedSheetMusic: true },
    { pace: "on a staff that jumps", answerMs: 0, animatedSheetMusic: false },
  ];
  test.each(streams.flatMap((stream) => paces.map((pace) => ({ ...stream, ...pace }))))(
    "with $changes, $pace",
    ({ notes, answerMs, animatedSheetMusic }) => {
      const drill = new WrittenDrill(notes, { animatedSheetMusic });
      // This style has the widest key signatures.
      drill.renderer.setDimensionsAndStyle(600, 240, 1, new NotesDisplayStyle("handwritten"));
      waitForCursor(drill);
      const seen = notes.map(() => {
        const name = read(drill.wait(answerMs));
        drill.answer();
        return name;
      });
      expect(seen).toEqual(notes.map(nameOf));
    },
  );

  test.each(streams)("with $changes, nothing jumps, goes backwards or leaves the staff", ({ notes }) => {
    // Each note has a height of its own among its neighbours, by which it can be followed.
    const drill = new WrittenDrill(notes).wait(settleMs);
    const [line] = find(drill, "staffLine");
    let before: NoteStaffMark[] = [];
    const faults: NoteStaffMark[] = [];
    const check = () => {
      const heads = find(drill, "quarter");
      const steps = heads.map((head) => (before.find(({ y }) => y === head.y)?.x ?? head.x) - head.x);
      faults.push(...heads.filter((_, index) => steps[index]! < 0 || steps[index]! > 16));
      faults.push(...find(drill).filter((mark) => middleX(mark) < line!.x || middleX(mark) > line!.x + line!.width));
      before = heads;
    };
    for (let answered = 0; answered < 20; answered++) drill.answer().wait(900, check);
    expect(faults).toEqual([]);
  });
});

test.each([
  { staff: "clef and key signature", key: KeySignature.DMajor, options: {}, firstQuestionMs: 1585 },
  { staff: "a clef", key: KeySignature.CMajor, options: {}, firstQuestionMs: 1350 },
  { staff: "lines alone", key: KeySignature.CMajor, options: { hasFixedClef: false }, firstQuestionMs: 750 },
  { staff: "no animation", key: KeySignature.DMajor, options: { animatedSheetMusic: false }, firstQuestionMs: 0 },
])("a staff with $staff opens the first question after $firstQuestionMs ms", ({ key, options, firstQuestionMs }) => {
  const notes = write(12, () => ({ key }));
  const drill = new WrittenDrill(notes, options);
  let waitedMs = 0;
  while (!drill.wait(0).hasStarted() && waitedMs < settleMs) waitedMs += 1000 / 60;
  expect(Math.abs(waitedMs - firstQuestionMs)).toBeLessThan(20);
  expect(read(waitForCursor(drill))).toBe(nameOf(notes[0]!));
});

test("the time of a question begins once, when its note comes into view", () => {
  const drill = waitForCursor(new WrittenDrill(write(12)));
  const firstSeen = drill.nowNanos;
  const secondSeen = drill.wait(settleMs).answer().wait(0).nowNanos;
  expect(drill.wait(1000).startTimesNanos).toEqual([firstSeen, secondSeen]);
});

describe("a change", () => {
  test("of clef takes the place of the old clef", () => {
    const drill = new WrittenDrill(inClefs(12)).wait(settleMs);
    const [treble] = find(drill, "gClef");
    for (let answered = 0; answered < 13; answered++) drill.answer().wait(500);
    expect(find(drill.wait(settleMs), "gClef", "fClef")).toEqual([{ ...treble, shape: "fClef" }]);
  });

  test("of key takes the place of the old key signature and leaves its double bar behind", () => {
    const drill = new WrittenDrill(write(20, (index) => ({ key: index < 3 ? 1 : -1 }))).wait(settleMs);
    const [sharp, ...change] = find(drill, "sharp", "barLine", "flat");
    expect(change.map(({ shape }) => shape)).toEqual(["barLine", "barLine", "flat"]);
    for (let answered = 0; answered < 4; answered++) drill.answer().wait(settleMs);
    expect(find(drill, "sharp", "barLine", "flat")).toMatchObject([{ shape: "flat", x: sharp!.x, alpha: 255 }]);
  });

  test("to C major cancels the old key with naturals, which do not stay", () => {
    const drill = new WrittenDrill(write(20, (index) => ({ key: index < 2 ? 2 : 0 }))).wait(settleMs);
    expect(find(drill, "natural").map((mark) => readPosition(drill.renderer.marks, mark))).toEqual([8, 5]);
    for (let answered = 0; answered < 3; answered++) drill.answer().wait(settleMs);
    expect(find(drill, "sharp", "natural", "barLine")).toEqual([]);
  });
});

test.each([
  { drill: "in one clef stands still while the cursor walks to", notes: write(32), walkedPlaces: 6 },
  { drill: "in several clefs scrolls up to", notes: inClefs(5), walkedPlaces: 0 },
])("a drill $drill its final bar", ({ notes, walkedPlaces }) => {
  const drill = new WrittenDrill(notes).wait(settleMs);
  const firstX = cursorX(drill)!;
  const noteSpacing = cursorX(drill.answer().wait(0))! + 1 - firstX;
  for (let answered = 2; answered < notes.length; answered++) drill.answer().wait(500);
  expect(cursorX(drill.wait(settleMs))).toBe(firstX + walkedPlaces * noteSpacing);
  const before = find(drill, "quarter", "barLine");
  expect(before.slice(-2)).toMatchObject([
    { shape: "barLine", alpha: 255 },
    { shape: "barLine", alpha: 255 },
  ]);

  drill.answer().wait(1000);
  expect(drill.renderer.isCursorDisplayed()).toBe(false);
  expect(find(drill, "quarter", "barLine")).toEqual(before);
});

describe("an arcade staff", () => {
  test("waits for the player once it has come to rest, also after a zoom", () => {
    const drill = waitForCursor(new WrittenDrill(inKeys(4), { isArcade: true, animatedSheetMusic: false }));
    expect(drill.isWaiting).toBe(false);
    expect(drill.wait(settleMs).isWaiting).toBe(true);
    drill.renderer.setDimensionsAndStyle(750, 300, 1.25, new NotesDisplayStyle("handwritten"));
    expect(drill.wait(0).isWaiting).toBe(true);
    expect(drill.answer().wait(100).isWaiting).toBe(false);
  });

  test("stands still without a cursor for half a second after a time-out", () => {
    const drill = new WrittenDrill(write(20), { isArcade: true }).wait(settleMs);
    const places = find(drill, "quarter").map(middleX);
    drill.answer(false).renderer.setArcadeTimeoutPaused(drill.nowNanos);
    expect(drill.renderer.isCursorDisplayed()).toBe(false);
    expect(find(drill.wait(480), "quarter", "cursor").map(middleX)).toEqual(places);
    expect(drill.isWaiting).toBe(false);
    expect(cursorX(drill.wait(50))).toBeLessThan(places[1]!);
  });
});

test.each([
  { staff: "a gliding staff", options: {} },
  { staff: "a staff that jumps", options: { animatedSheetMusic: false } },
  { staff: "an arcade staff", options: { isArcade: true } },
])("$staff is still once nothing on it will move before the next answer", ({ options }) => {
  const drill = new WrittenDrill(inKeys(4), options);
  for (let answered = 0; answered < 8; answered++) {
    let frames = 0;
    while (!drill.wait(0).renderer.isStill()) expect(frames++).toBeLessThan(600);
    const shown = structuredClone(find(drill));
    expect(cursorX(drill)).toBeDefined();
    drill.wait(1000, () => expect(drill.renderer.isStill()).toBe(true));
    expect(find(drill)).toEqual(shown);
    const isCorrect = answered % 2 > 0;
    drill.answer(isCorrect);
    if (options.isArcade && !isCorrect) drill.renderer.setArcadeTimeoutPaused(drill.nowNanos);
    expect(drill.wait(0).renderer.isStill()).toBe(false);
  }
});

test("a frame after a long break goes on gently", () => {
  const drill = new WrittenDrill(write(20)).wait(settleMs);
  const restingX = cursorX(drill)!;
  drill.answer().renderer.advance(drill.nowNanos + 60e9, 60e9);
  expect(cursorX(drill)).toBeGreaterThan(restingX);
});

describe("an answered note", () => {
  test.each([
    { isCorrect: false, options: {}, labels: [{ name: "B", sign: "b" }] },
    { isCorrect: false, options: { naming: NoteNaming.French }, labels: [{ name: "Si", sign: "b" }] },
    { isCorrect: false, options: { naming: NoteNaming.DutchFull }, labels: [{ name: "Bes", sign: "" }] },
    { isCorrect: false, options: { nameOfWrongNotes: false }, labels: [] },
    { isCorrect: true, options: {}, labels: [] },
    { isCorrect: true, options: { nameOfCorrectNotes: true }, labels: [{ name: "B", sign: "b" }] },
  ])("is labelled $labels with $options (correct: $isCorrect)", ({ isCorrect, options, labels }) => {
    const drill = new WrittenDrill(
      write(12, () => ({ position: 4, key: KeySignature.FMajor })),
      options,
    );
    drill.wait(settleMs).answer(isCorrect).wait(settleMs);
    expect(find(drill, "label").map(({ label }) => label)).toEqual(labels);
    const [answered, next] = find(drill, "quarter");
    expect(answered!.color === next!.color).toBe(isCorrect);
  });

  test.each([
    { isCorrect: true, afterMs: 100, ripple: ["disc"] },
    { isCorrect: true, afterMs: 280, ripple: ["ring"] },
    { isCorrect: true, afterMs: 320, ripple: [] },
    { isCorrect: false, afterMs: 100, ripple: [] },
  ])("has $ripple around it after $afterMs ms (correct: $isCorrect)", ({ isCorrect, afterMs, ripple }) => {
    const drill = new WrittenDrill(write(12)).wait(settleMs).answer(isCorrect).wait(afterMs);
    expect(find(drill, "disc", "ring").map(({ shape }) => shape)).toEqual(ripple);
  });
});
