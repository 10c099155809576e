/*
 * Checks the rules of `Staff` on rhythms written as text: what closes it, when two staves sound
 * alike, and how notes, times and counts come out with ties, a fallout note or two voices. Most
 * cases build staves with `staffOf` and compare plain values.
 */
import { expect, test } from "vitest";
import { TimeSignature } from "../rhythm/TimeSignature";
import { Staff } from "./Staff";
import { staffOf } from "./staffForTests";

// Each row switches on everything of lower rank too, so it shows which closing wins. The plain bar
// line is never set, because a new staff has it on.
test.each([
  { closing: "the next meter", timeSignature: TimeSignature.TS_3_4, falloutNote: true, endBarLine: true },
  { closing: "the fallout note", falloutNote: true, endBarLine: true },
  { closing: "the double bar line", falloutNote: false, endBarLine: true },
  { closing: "a bar line", falloutNote: false, endBarLine: false },
])("a staff is closed by $closing alone", ({ closing, timeSignature, falloutNote, endBarLine }) => {
  const staff = new Staff();
  staff.setCautionaryTimeSignature(timeSignature);
  staff.setDisplayFalloutNote(falloutNote);
  staff.setDisplayEndBarLine(endBarLine);
  const shown = {
    "the next meter": staff.getCautionaryTimeSignature() !== undefined,
    "the fallout note": staff.isFalloutNoteDisplayed(),
    "the double bar line": staff.isEndBarLineDisplayed(),
    "a bar line": staff.isBarLineAtEndDisplayed(),
  };
  expect(Object.entries(shown).filter(([, isShown]) => isShown)).toEqual([[closing, true]]);
});

// Onsets count struck notes only. In the second row both staves strike once, at 0, but the tie
// makes one note last four quarters against two, so only the durations differ.
test.each([
  ["a tie and a longer note", ["4/4: 1/4 TIE 1/4 1/2"], ["4/4: 1/2 1/2"], { onsets: true, durations: true }],
  [
    "a tie over the bar line and none",
    ["2/4: 1/2 TIE", "TIE 1/2"],
    ["2/4: 1/2", "1/2R"],
    { onsets: true, durations: false },
  ],
  ["a rest and a longer note", ["4/4: 1/4 1/4R 1/2"], ["4/4: 1/2 1/2"], { onsets: true, durations: false }],
  ["other onsets", ["4/4: 1/4 1/2 1/4"], ["4/4: 1/2 1/4 1/4"], { onsets: false, durations: false }],
  ["one note more", ["4/4: 1/2 1/4 1/4"], ["4/4: 1/2 1/2"], { onsets: false, durations: false }],
])("%s sound the same or not", (_, barsA, barsB, same) => {
  const [a, b] = [staffOf(barsA), staffOf(barsB)];
  expect({
    onsets: Staff.areSoundingTheSame(a, b, false, false, false),
    durations: Staff.areSoundingTheSame(a, b, true, false, false),
  }).toEqual(same);
});

test("two voices sound the same only when both do", () => {
  const upper = "2/4: 1/4 1/4";
  // Bars alternate between the staves, so the second string is the lower voice. The upper voices
  // are equal, and the lower ones strike once against twice.
  const [a, b] = [staffOf([upper, "2/4: 1/2"], true), staffOf([upper, "2/4: 1/4 1/4"], true)];
  expect(Staff.areSoundingTheSame(a, a, true, true, false)).toBe(true);
  expect(Staff.areSoundingTheSame(a, b, false, false, false)).toBe(false);
});

test("a note tied to the fallout note lasts through it", () => {
  const staff = staffOf(["2/4: 1/4 1/4 TIE"]);
  staff.setDisplayFalloutNote(true);
  // With quarters of 1e9, the tie adds the fallout note's 1e9 to the second note, which makes 2e9.
  // The fallout note begins at 5e9 + 2e9.
  expect(staff.listNotes({ startNanos: 5e9 })).toEqual([
    { onsetNanos: 5e9, durationNanos: 1e9, isStruck: true },
    { onsetNanos: 6e9, durationNanos: 2e9, isStruck: true },
    // It is drawn all the same, and a tap at its time needs a place on the staff.
    { onsetNanos: 7e9, durationNanos: 1e9, isStruck: false },
  ]);
  // Two quarters and the fallout note. The start time of the listing has no part in it.
  expect(staff.getDuration()).toBe(3e9);
});

test("of two voices, the fuller bar limits and the emptier one counts", () => {
  const staff = staffOf(["2/4: 1/4 1/4", "2/4: 1/2", "1/2R", "1/8 1/8 1/4"], true);
  expect(staff.getNumberOfBars()).toBe(2);
  // The upper bars hold 2 and 1 note values, the lower ones 1 and 3.
  expect(staff.getMaxNumberOfNoteValuesPerStaff()).toBe(2 + 3);
  // The rest is not struck, so the second bar gives the smaller of 0 and 3.
  expect(staff.getMinNumberOfNonSilentNoteValuesPerStaff()).toBe(1 + 0);
});

test("a staff to answer on has the meters of the question and a blank for each beat", () => {
  const question = staffOf(["6/8: 1/4D 1/8 1/4", "2/4: 1/4 1/4"]);
  // One bar more than the question, so the result also shows that surplus bars are cut off.
  const answer = staffOf(["4/4: 1/1", "1/1", "1/1"]);
  answer.configureFromModelAndFillWithBlanks(question);
  expect(answer.toString()).toBe("[6/8, 60, [1/4DB,1/4DB]],[2/4, 60, [1/4B,1/4B]]");
  // The numbers of staves must agree. This is checked before anything is copied.
  expect(() => answer.configureFromModelAndFillWithBlanks(new Staff(true))).toThrow("Illegal argument exception");
});
