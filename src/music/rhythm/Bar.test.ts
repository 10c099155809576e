/*
 * Pins down how a `Bar` is stored and read back, what it refuses, and how it counts its notes beat
 * by beat. Rhythms are written as text, which `itemsOf` turns into items; `barOf` adds them to a
 * bar, while `readBack` puts them straight into stored form. The two ways differ in strictness:
 * adding accepts a bar that is not yet full, reading refuses one that has notes but lacks a beat.
 * Refused changes are followed by a look at the bar, which must be as it was.
 */
import { expect, test } from "vitest";
import { Bar } from "./Bar";
import { MixedMeterHelper } from "./MixedMeterHelper";
import { NoteValue } from "./NoteValue";
import { NoteValueType } from "./NoteValueType";
import { RhythmElement } from "./RhythmElement";
import { itemsOf } from "./rhythmForTests";
import { TimeSignature } from "./TimeSignature";

const { TS_2_4, TS_4_4, TS_6_8, TS_7_8_2_2_3 } = TimeSignature;

/**
 * Adds the whole rhythm as one element, so a tuplet comes together with its notes.
 */
function barOf(rhythm: string, timeSignature = TS_4_4): Bar {
  const bar = new Bar(timeSignature);
  bar.add(new RhythmElement(...itemsOf(rhythm)));
  return bar;
}

test("the stored form keeps its keys and their order, and comes back with the shared items", () => {
  const bar = new Bar(TS_2_4, 66.5, true, new MixedMeterHelper(NoteValue.QUARTER, NoteValue.DOTTED_QUARTER));
  bar.add(new RhythmElement(...itemsOf("1/4 TIE 3(:2){1/8} 1/8 1/4R")));
  const stored = JSON.stringify(bar);
  // The items are turned into JSON one by one, so that the expected text below fixes only the
  // bar's own keys and their order.
  const [quarter, dottedQuarter, tuplet, eighth, rest] = itemsOf("1/4 1/4D 3(:2){1/8} 1/8 1/4R").map((item) =>
    JSON.stringify(item),
  );
  expect(stored).toBe(
    `{"timeSignature":${JSON.stringify(TS_2_4)},` +
      `"mixedMeterHelper":{"firstNoteValue":${quarter},"secondNoteValue":${dottedQuarter}},` +
      '"tempo":66.5,"displayTimeSignature":true,' +
      `"elements":[${quarter},{"musicItem_type":"tie"},${tuplet},${eighth},${rest}]}`,
  );
  const copy = Bar.fromJSON(stored);
  expect(JSON.stringify(copy)).toBe(stored);
  expect(copy.getTimeSignature()).toBe(TS_2_4);
  // Compares by identity: reading has to hand out the same shared items and not equal copies.
  expect(copy.elements.every((item, i) => item === bar.elements[i])).toBe(true);
  // Without a helper the key is left out altogether, not stored as null.
  expect(JSON.stringify(new Bar())).not.toContain("mixedMeterHelper");
});

test.each([
  { stored: { timeSignature: { numerator: 10 } }, message: "Invalid time signature" },
  { stored: { elements: [{ musicItem_type: "grace" }] }, message: "Invalid music item" },
  { stored: { elements: [{ musicItem_type: "tuplet" }] }, message: "Invalid tuplet" },
  { stored: { elements: itemsOf("1/1 1/4") }, message: "Bar is inconsistent" },
])("a stored bar is refused: $message", ({ stored, message }) => {
  expect(() => Bar.fromJSON(JSON.stringify(stored))).toThrow(message);
});

/**
 * Goes round `Bar.add`, which would refuse some of these rhythms before they could be stored.
 */
const readBack = (rhythm: string) => Bar.fromJSON(JSON.stringify({ timeSignature: TS_2_4, elements: itemsOf(rhythm) }));

// Several of these rhythms have the right total length, so that the named fault alone gets them
// refused: two quarters fill 2/4 however many ties stand between them. In the last one the triplet
// has room for three eighths; the first quarter takes two, and the second would need a fourth.
test.each([
  { fault: "two ties in a row", rhythm: "1/4 TIE TIE 1/4" },
  { fault: "a tie on both sides of a tuplet's marker", rhythm: "1/4 TIE 3(:2){1/8} TIE 1/4 1/8" },
  { fault: "a tuplet within a tuplet", rhythm: "3(:2){1/4} 1/4 3(:2){1/8} 1/8 1/8 1/8 1/4" },
  { fault: "a beat missing", rhythm: "1/4" },
  { fault: "nothing but a tie", rhythm: "TIE" },
  { fault: "a tuplet that is not filled", rhythm: "1/4 3(:2){1/8} 1/8 1/8" },
  { fault: "a note that juts out of its tuplet", rhythm: "3(:2){1/8} 1/4 1/4 1/8" },
])("a stored bar with $fault is refused", ({ rhythm }) => {
  expect(() => readBack(rhythm)).toThrow("Bar is inconsistent");
});

// The permitted neighbours of the faults above: ties at the ends of a bar, and a tie right behind
// a tuplet's marker. The last rhythm is full, as its three quarters sound in the time of two.
test.each(["1/4B 1/4B", "TIE 1/4 3(:2){1/8} 1/8 1/8B 1/8B TIE", "3(:2){1/4} TIE 1/2 1/4"])("%s is read", (rhythm) => {
  expect(readBack(rhythm).elements).toEqual(itemsOf(rhythm));
});

test("what a stored bar leaves out or holds in another form is as in a new bar", () => {
  // The tempo is a string and not a number, so the default stays. `JSON.parse` makes `__proto__`
  // an ordinary key, and assigning it to a bar would replace the bar's prototype and with it the
  // methods.
  const bar = Bar.fromJSON('{"tempo":"120","add":1,"__proto__":{"clear":1}}');
  expect(bar.toString()).toBe(new Bar().toString());
  expect(() => bar.clearAndFillWithBlanks()).not.toThrow();
});

test("a bar of six quarter beats, as polyrhythms have it, is read with its own meter", () => {
  // After 6/4 itself comes one pair for each beat, here six times 1/4.
  const sixBeats = new TimeSignature(6, 4, 1, 4, 1, 4, 1, 4, 1, 4, 1, 4, 1, 4);
  const stored = JSON.stringify(barOf("1/4 1/4 1/4 1/4 1/2", sixBeats));
  expect(() => Bar.fromJSON(stored)).toThrow("Invalid time signature");
  // The meter passed in takes the place of the stored one, which is refused when it has to be
  // looked up.
  expect(Bar.fromJSON(stored, sixBeats).equals(barOf("1/4 1/4 1/4 1/4 1/2", sixBeats))).toBe(true);
});

test("what does not fit leaves the bar as it was", () => {
  const bar = barOf("1/4 TIE 1/4 1/4");
  // Three quarters are there and three eighths are added, which makes nine eighths in a bar of
  // eight. The message shows the bar as it would have become.
  expect(() => bar.add(new RhythmElement(...itemsOf("1/8 1/4")))).toThrow(
    "Bar is inconsistent: [(4/4), 60, [1/4,TIE,1/4,1/4,1/8,1/4]]",
  );
  expect(bar.toString()).toBe("[(4/4), 60, [1/4,TIE,1/4,1/4]]");
  // Fits only if the refused eighth is really gone: the quarter fills the fourth beat exactly.
  bar.add(NoteValue.QUARTER);
});

test("a bar takes another meter only when its notes have room there", () => {
  // The triplet takes one quarter, so the notes last three quarters: too long for 2/4, and exactly
  // a bar of 6/8.
  const bar = barOf("1/4 3(:2){1/8} 1/8 1/8 1/8 1/4");
  expect(() => bar.setTimeSignature(TS_2_4)).toThrow(
    "Bar is inconsistent: [(2/4), 60, [1/4,3(:2){1/8},1/8,1/8,1/8,1/4]]",
  );
  expect(bar.timeSignature).toBe(TS_4_4);
  bar.setTimeSignature(TS_6_8);
  // Two beats and no longer four: 6/8 is counted in dotted quarters, and at tempo 60 the second
  // one comes after one second, in nanoseconds.
  expect(bar.getBeatTimecodes(0)).toEqual([0, 1e9]);
  bar.clear();
  bar.setTimeSignature(TS_2_4);
  expect(() => bar.add(NoteValue.WHOLE)).toThrow("Bar is inconsistent");
});

test("a tuplet needs its whole room at once", () => {
  // One quarter is free, but a triplet of quarters needs two, so its marker is refused even before
  // any note follows.
  expect(() => barOf("1/2D 3(:2){1/4}")).toThrow("Bar is inconsistent");
  // An unfilled tuplet makes no room for what follows.
  expect(() => barOf("1/4 3(:2){1/4} 3(:2){1/4} 1/1 1/4")).toThrow("Bar is inconsistent");
  // The marker itself is not counted as a note value.
  expect(barOf("1/2 3(:2){1/4} 1/4 1/4 1/4").getNumberOfNoteValues()).toBe(4);
});

test("a copy has its own list of items", () => {
  const bar = barOf("1/2 1/2");
  const copy = bar.clone();
  copy.setTempo(90);
  // The copies differ in tempo by now, so `equals` leaves the tempo out.
  expect(copy.equals(bar)).toBe(true);
  copy.setElements(itemsOf("1/2"));
  expect([copy.equals(bar), bar.getNumberOfNoteValues()]).toEqual([false, 2]);
  bar.cloneInto(copy);
  // `cloneInto` brings back the tempo as well as the items: 60 replaces the 90 set above.
  expect(copy.toString()).toBe("[(4/4), 60, [1/2,1/2]]");
});

// In the first rhythm the dotted quarter lasts until the middle of beat 2, where the eighth
// starts. Beat 2 thus has one start and two existing notes, no note begins on it, and the eighth
// ends with it. The last rhythm does not fill its bar, and its quarter is counted for the empty
// beats too.
test.each([
  // For each beat: note values that start in it, those that start in it or last into it, and whether one begins or ends it.
  { rhythm: "1/4D 1/8 1/2", starting: [1, 1, 1, 0], existing: [1, 2, 1, 1], first: "1010", last: "0101" },
  {
    rhythm: "1/4 TIE 3(:2){1/8} 1/8 1/4 1/2",
    starting: [1, 2, 1, 0],
    existing: [1, 2, 1, 1],
    first: "1110",
    last: "1101",
  },
  { rhythm: "1/8 1/4", starting: [2, 0, 0, 0], existing: [2, 1, 1, 1], first: "1000", last: "0000" },
])("the beats of $rhythm", ({ rhythm, starting, existing, first, last }) => {
  const bar = barOf(rhythm);
  const beats = [1, 2, 3, 4];
  expect(beats.map((beat) => bar.getNumberOfNoteValuesForBeat(beat))).toEqual(starting);
  expect(beats.map((beat) => bar.getNumberOfNoteValuesIncludingStillExistingForBeat(beat))).toEqual(existing);
  expect(beats.map((beat) => Number(bar.isThereANoteValueStartingAt(beat))).join("")).toBe(first);
  expect(beats.map((beat) => Number(bar.isThereANoteValueEndingAt(beat))).join("")).toBe(last);
  // A note counts once for each beat it touches, so the three notes of the first rhythm add up to
  // 5.
  expect(bar.getNumberOfNoteValuesIncludingStillExisting()).toBe(existing.reduce((sum, count) => sum + count));
});

test("there is nothing in a beat that the meter does not have", () => {
  const bar = barOf("TIE 1/4 1/4", TS_2_4);
  // Beats count from 1, so these are the neighbours on both sides of 2/4.
  for (const beat of [0, 3]) {
    expect(bar.getNumberOfNoteValuesIncludingStillExistingForBeat(beat)).toBe(0);
    expect(bar.isThereANoteValueStartingAt(beat)).toBe(false);
    expect(bar.isThereANoteValueEndingAt(beat)).toBe(false);
  }
});

test("a note that a tie leads to is not struck again", () => {
  const bar = barOf("1/4 TIE 3(:2){1/8} 1/8 1/4 1/4R 1/4");
  // The eighth is left out because of the tie, although the tuplet's marker stands between them,
  // and so is the rest.
  expect(bar.getNumberOfNonSilentNoteValues()).toBe(3);
  expect(bar.getNumberOfTypedNoteValues(NoteValueType.Rest)).toBe(1);
});

// A tie behind an opening tuplet marker counts as a starting tie; a tie between two notes stays.
test.each([
  { rhythm: "TIE 1/2 TIE", rest: "[1/2]" },
  { rhythm: "3(:2){1/8} TIE 1/4 1/8", rest: "[3(:2){1/8},1/4,1/8]" },
  { rhythm: "1/4 TIE 1/4", rest: "[1/4,TIE,1/4]" },
])("without the ties at its ends $rhythm is $rest", ({ rhythm, rest }) => {
  const bar = barOf(rhythm);
  bar.removeStartingTie();
  bar.removeEndingTie();
  expect(bar.toString()).toContain(rest);
  expect(bar.isStartingWithATie() || bar.isEndingWithATie()).toBe(false);
});

// The blanks follow the grouping of the meter: 2, 2 and 3 eighths make two quarters and a dotted
// one.
test.each([
  { timeSignature: TS_7_8_2_2_3, blanks: "1/4B,1/4B,1/4DB" },
  { timeSignature: TS_6_8, blanks: "1/4DB,1/4DB" },
])("an empty bar of $timeSignature has a blank for each beat", ({ timeSignature, blanks }) => {
  const bar = new Bar(timeSignature);
  bar.clearAndFillWithBlanks();
  expect(bar.elements.join(",")).toBe(blanks);
  expect(bar.isOnlyBlanksOrEmpty()).toBe(true);
});
