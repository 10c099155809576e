import { expect, test } from "vitest";
import { getArcadeSubject, getClassicSubject, ReadingSubject } from "./readingSubjects";

const { Treble, Bass, MezzoSoprano, Baritone, Keys, MixedClefs } = ReadingSubject;

test("a drill is about its clef, unless it has key signatures or several clefs", () => {
  expect([2, 3, 4, 5, 8].map((chapter) => getClassicSubject(1, chapter))).toEqual([
    Treble,
    Keys,
    Treble,
    Bass,
    MixedClefs,
  ]);
  expect([15, 16, 17, 19].map(getArcadeSubject)).toEqual([MezzoSoprano, Keys, Baritone, MixedClefs]);
});
