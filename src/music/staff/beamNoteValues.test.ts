/*
 * Checks the beams of single bars written as text. Each bar is analysed first, because
 * beamNoteValues works on the layouts from analyseNoteValues and changes them in place.
 */
import { expect, test } from "vitest";
import { analyseNoteValues } from "./analyseNoteValues";
import { beamNoteValues } from "./beamNoteValues";
import { staffOf } from "./staffForTests";

function beam(bar: string) {
  const bars = staffOf([bar]).getBars();
  const [layouts] = analyseNoteValues(bars);
  beamNoteValues(bars[0]!, layouts!);
  return layouts!;
}

/** Groups in brackets, notes without a beam as dots. */
function groupsOf(bar: string): string {
  // The status serves as an index, so this relies on the order None, First, Inner, Last. Four
  // beamed notes give "(-", "-", "-", "-)", which join to "(----)".
  return beam(bar)
    .map(({ beamStatus }) => [".", "(-", "-", "-)"][beamStatus])
    .join("");
}

// In the full figure, the third note lasts from 3/16 to 5/16 and so crosses the beat at 1/4.
// Beaming within beats leaves it alone between two pairs, until the pass across beats joins all
// five. With a rest among them that pass declines, and the first pair stays.
test.each([
  ["eighths in the halves of 4/4", "4/4: 1/8 1/8 1/8 1/8 1/8 1/8 1/8 1/8", "(----)(----)"],
  ["a tie in the middle of a half", "4/4: 1/8 1/8 TIE 1/8 1/8 1/2", "(--)(--)."],
  ["eighths in 3/4", "3/4: 1/8 1/8 1/8 1/8 1/8 1/8", "(--)(--)(--)"],
  ["eighths in 2/4", "2/4: 1/8 1/8 1/8 1/8", "(--)(--)"],
  ["a note across the beat of a full figure", "2/4: 1/16 1/8 1/8 1/8 1/16", "(-----)"],
  ["a rest in such a figure", "2/4: 1/16 1/8 1/8 1/8R 1/16", "(--)..."],
  ["dotted beats", "6/8: 1/8 1/8 1/4 1/8 1/8", "(--).(--)"],
  ["beats of different length", "5/8 (3+2): 1/8 1/8 1/8 1/8 1/8", "(---)(--)"],
  ["a dotted eighth", "2/4: 1/8D 1/16 1/8 1/8R", "(--).."],
  ["a rest inside a beat", "2/4: 1/16 1/16R 1/8 1/4", "...."],
  ["triplets", "4/4: 3(:2){1/8} 1/8 1/8 1/8 3(:2){1/8} 1/8 1/8 1/8 3(:2){1/4} 1/4 1/4 1/4", "(---)(---)..."],
  ["a triplet behind a note in its beat", "2/4: 1/8 3(:2){1/16} 1/16 1/16 1/16 1/4", ".(---)."],
])("beams in %s", (_, bar, groups) => {
  expect(groupsOf(bar)).toBe(groups);
});

test("one thirty-second lengthens all stems of its group and no others", () => {
  // The first four notes fill beat 1: 1/8 + 1/16 + 1/32 + 1/32 = 1/4.
  const layouts = beam("4/4: 1/8 1/16 1/32 1/32 1/8 1/8 1/2");
  expect(layouts.map(({ thirtySecondBeam }) => thirtySecondBeam)).toEqual([
    true,
    true,
    true,
    true,
    false,
    false,
    false,
  ]);
});
