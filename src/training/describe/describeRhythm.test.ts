import { beforeAll, expect, test } from "vitest";
import { parseBars, parseItems } from "../../music/rhythm/rhythmNotation";
import { TimeSignature } from "../../music/rhythm/TimeSignature";
import { Staff } from "../../music/staff/Staff";
import { loadEnglishTexts } from "../editor/editorForTests";
import { describeLastGroup, describeMeters, describeRhythm, describeStaff } from "./describeRhythm";

beforeAll(loadEnglishTexts);

test.each([
  ["4 8 8 2r", "quarter note, 2 eighth notes, half rest"],
  ["4. 8 8. 16 2..", "dotted quarter note, eighth note, dotted eighth note, sixteenth note, double-dotted half note"],
  ["16 16 16 16 16 4r 4r", "4 sixteenth notes, sixteenth note, 2 quarter rests"],
  ["8 ~ 8 8", "eighth note, tie, 2 eighth notes"],
  ["3:2/8 8 8 8 8", "triplet (3 eighth notes), eighth note"],
  [
    "3:2/8 4 8 5:4/16 16 16 16b 16b 16b",
    "triplet (quarter note, eighth note), quintuplet 5:4 (2 sixteenth notes, blank)",
  ],
  ["3:2/8", "triplet"],
  ["4 4b 2b", "quarter note, blank"],
])("%s is read out as %s", (rhythm, words) => {
  expect(describeRhythm(parseItems(rhythm))).toBe(words);
});

test("who writes hears the end of what stands there, counted so that each note sounds new", () => {
  const said = ["8", "8 8", "8 8 4", "8 8 4 3:2/8 8", "8 8 4 3:2/8 8 8"].map((text) =>
    describeLastGroup(parseItems(text)),
  );
  expect(said).toEqual([
    "eighth note",
    "2 eighth notes",
    "quarter note",
    "triplet (eighth note)",
    "triplet (2 eighth notes)",
  ]);
});

test("a staff is read bar by bar and voice by voice, its ties over bar lines once", () => {
  const { TS_3_4, TS_2_4 } = TimeSignature;
  const upper = [...parseBars("2. ~ | ~ 2 4", TS_3_4), ...parseBars("2", TS_2_4)];
  const lower = [...parseBars("4 4 4 | 2.r", TS_3_4), ...parseBars("4 4", TS_2_4)];
  const build = (isTwoStaffSystem: boolean) => {
    const staff = new Staff(isTwoStaffSystem);
    staff.setBars(isTwoStaffSystem ? upper.flatMap((bar, index) => [bar, lower[index]!]) : upper);
    expect(describeMeters(staff)).toBe("3/4, 2/4");
    return describeStaff(staff);
  };
  const voice = "Dotted half note, tie. Half note, quarter note. 2/4: Half note.";
  expect(build(false)).toBe(voice);
  expect(build(true)).toBe(`1: ${voice} 2: 3 quarter notes. Dotted half rest. 2/4: 2 quarter notes.`);
});
