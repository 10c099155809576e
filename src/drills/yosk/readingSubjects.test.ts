/*
 * Checks which subject a drill gets from its clefs and key signatures. Classic and arcade drills
 * are looked up by their numbers, custom drills by the properties in their text.
 */
import { expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { CustomDrill } from "../custom/CustomDrill";
import { getArcadeSubject, getClassicSubject, getDrillDrawableId, ReadingSubject } from "./readingSubjects";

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

// Several clefs outweigh key signatures, and key signature 0 counts as none. The last row names no
// clef, so its key signature does not matter and the treble clef is the fallback.
test.each([
  { properties: "clefs=4", icon: "f4" },
  { properties: "clefs=4|keySignatures=0", icon: "f4" },
  { properties: "clefs=4|keySignatures=1", icon: "key_signatures" },
  { properties: "clefs=4,2|keySignatures=1", icon: "mixed_clefs" },
  { properties: "questions=8|keySignatures=1", icon: "g2" },
])("$properties shows as $icon", ({ properties, icon }) => {
  expect(getDrillDrawableId(new CustomDrill(AppId.YOSK, `31|${properties}`))).toBe(icon);
});
