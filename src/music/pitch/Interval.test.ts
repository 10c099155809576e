/*
 * Checks interval arithmetic from both sides: notes are built from an interval, and the interval
 * is found again from two notes. Tables of expected values cover semitones, transposition and
 * direction, while a sweep over the natural notes of one octave confirms that building and finding
 * undo each other. The remaining tests pin down what is refused, that a refused call leaves its
 * target as it was, and how ids are made up.
 */
import { expect, test } from "vitest";
import { Interval } from "./Interval";
import { IntervalNumber } from "./IntervalNumber";
import { IntervalQuality } from "./IntervalQuality";
import { readNote } from "./notesForTests";

const { Perfect, Minor, Major, Diminished, Augmented } = IntervalQuality;

// A diminished interval is one semitone short of a perfect one but two short of a major one: d5 is
// 7 - 1 = 6, d7 is 11 - 2 = 9. Compounds add 12 for an octave, so M9 is 12 + 2 = 14.
test.each([
  { interval: "P1", semitones: 0 },
  { interval: "d1", semitones: -1 },
  { interval: "m2", semitones: 1 },
  { interval: "A4", semitones: 6 },
  { interval: "d5", semitones: 6 },
  { interval: "d7", semitones: 9 },
  { interval: "M9", semitones: 14 },
  { interval: "P11", semitones: 17 },
  { interval: "M13", semitones: 21 },
  { interval: "P15", semitones: 24 },
  { interval: "P18", semitones: 29 },
])("a $interval spans $semitones semitones", ({ interval, semitones }) => {
  expect(Interval.parse(interval).numberOfSemitones()).toBe(semitones);
});

test.each([
  { from: "C4", interval: "M3", above: "E4", below: "Ab3" },
  { from: "E4", interval: "M3", above: "G#4", below: "C4" },
  { from: "B3", interval: "m2", above: "C4", below: "A#3" },
  { from: "F4", interval: "A4", above: "B4", below: "Cb4" },
  { from: "B4", interval: "d5", above: "F5", below: "E#4" },
  { from: "C4", interval: "P8", above: "C5", below: "C3" },
  { from: "C4", interval: "M9", above: "D5", below: "Bb2" },
  { from: "B#3", interval: "M2", above: "C##4", below: "A#3" },
  { from: "Cb4", interval: "m3", above: "Ebb4", below: "Ab3" },
  { from: "G#4", interval: "M7", above: "F##5", below: "A3" },
])("a $interval from $from leads up to $above and down to $below", ({ from, interval, above, below }) => {
  const note = readNote(from);
  const number = Interval.parse(interval).getNumber();
  const quality = Interval.parse(interval).getQuality();
  // A major third spans 4 semitones, but the letters E to G only 3, so the note above E4 gets a
  // sharp.
  expect(Interval.addInterval(note, number, quality).toString()).toBe(above);
  expect(Interval.addDescendingInterval(note, number, quality).toString()).toBe(below);
  // The same object may go in and come out.
  Interval.addInterval(note, number, quality, note);
  expect(note.toString()).toBe(above);
});

test.each(["C3", "D3", "E3", "F3", "G3", "A3", "B3"])(
  "from %s all intervals lead up, are found and lead back",
  (name) => {
    const note = readNote(name);
    const found = new Interval();
    for (let number = IntervalNumber.Unison; number <= IntervalNumber.Eighteenth; number++) {
      for (const quality of [Perfect, Minor, Major, Diminished, Augmented]) {
        // A diminished unison is heard, and therefore found, as an augmented one downwards.
        if (!Interval.isValid(number, quality) || Interval.numberOfSemitones(number, quality) < 0) continue;
        const above = Interval.addInterval(note, number, quality);
        expect(Interval.getInterval(note, above, found)).toBe(false);
        // For a given number, the qualities that fit it all differ in semitones, so only one can
        // match.
        expect(found).toEqual(new Interval(number, quality));
        expect(Interval.addDescendingInterval(above, number, quality)).toEqual(note);
      }
    }
  },
);

test.each([
  { first: "E4", second: "C4", interval: "M3", isDescending: true },
  { first: "C#4", second: "C4", interval: "A1", isDescending: true },
  { first: "C4", second: "Dbb4", interval: "d2", isDescending: false },
])("$first to $second is a $interval, descending: $isDescending", ({ first, second, interval, isDescending }) => {
  const found = new Interval();
  // Sound decides the direction and letters the number: C4 and Dbb4 sound alike, which does not
  // count as descending, and still make a second.
  expect(Interval.getInterval(readNote(first), readNote(second), found)).toBe(isDescending);
  expect(found.toString()).toBe(interval);
});

// The first pair lies 18 letters apart, one more than an eighteenth. Cb4 to E#4 is a third of 6
// semitones, and even an augmented third has 5. In the last two pairs the note taken as the lower
// one is written a letter higher, which gives the number -1.
test.each([
  { first: "C3", second: "G5", message: "We don't handle intervals bigger than eighteenth. n1: C3, n2: G5" },
  { first: "Cb4", second: "E#4", message: "Unable to find the interval. n1: Cb4, n2: E#4" },
  { first: "C4", second: "B#3", message: "Illegal argument exception" },
  { first: "B#3", second: "Cb4", message: "Illegal argument exception" },
])("$first to $second has no name", ({ first, second, message }) => {
  const found = Interval.parse("P5");
  expect(() => Interval.getInterval(readNote(first), readNote(second), found)).toThrow(message);
  expect(found.toString()).toBe("P5");
});

test("a note that would need three flats, or a ninth octave, leaves the output as it was", () => {
  const output = readNote("G#5");
  // F to A spans 4 semitones but a diminished third only 2, so the flat would have to become -1 -
  // 2 = -3.
  expect(() => Interval.parse("d3").addTo(readNote("Fb4"), output)).toThrow(
    "A d3 from Fb implies a triple sharp or a triple flat!",
  );
  // The octave is set before letter and alteration, so its refusal leaves all three alone.
  expect(() => Interval.parse("m2").addTo(readNote("B8"), output)).toThrow("Illegal argument exception");
  expect(output.toString()).toBe("G#5");
});

test("number and quality have to fit each other", () => {
  const { Fourth, Third, Sixth } = IntervalNumber;
  expect(() => new Interval(Fourth, Major)).toThrow("Illegal argument exception");
  expect(() => new Interval(Sixth, Perfect)).toThrow("Illegal argument exception");
  expect(() => new Interval(18 as IntervalNumber, Minor)).toThrow("Illegal argument exception");
  const interval = new Interval(Third, Major);
  expect(() => interval.setNumberAndQuality(Fourth, Major)).toThrow("Illegal argument exception");
  expect(() => interval.setNumber(Fourth)).toThrow("Illegal argument exception");
  expect(() => interval.setQuality(Perfect)).toThrow("Illegal argument exception");
  expect(interval.toString()).toBe("M3");
  interval.setNumberAndQuality(Fourth, Perfect);
  expect(interval.toString()).toBe("P4");
  // Augmented fits every number, so it bridges the way from a fourth to a sixth, which could not
  // be perfect.
  interval.setQuality(Augmented);
  interval.setNumber(Sixth);
  expect(interval.toString()).toBe("A6");
  // Both span 10 semitones: 9 + 1 and 11 - 1.
  expect(interval.isEnharmonicallyEquivalentToInterval(Interval.parse("m7"))).toBe(true);
});

test("ids order intervals by number, then by quality", () => {
  const ids = Interval.parseList("m3 M3 P5 m7 P15").map((interval) => interval.getId());
  // An id is ten times the number, counted from 0, plus the quality: m3 gives 2 * 10 + 1 = 21.
  expect(ids).toEqual([21, 22, 40, 61, 140]);
  const stored = ids.map((id) => new Interval(Interval.getNumberFromId(id), Interval.getQualityFromId(id)));
  expect(stored.join(" ")).toBe("m3 M3 P5 m7 P15");
});
