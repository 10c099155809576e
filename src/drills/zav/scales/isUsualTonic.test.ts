/*
 * Checks for six kinds of scale which of the seventeen question roots isUsualTonic lets through.
 * The rows cover major keys, borrowed keys and a symmetric scale, for which no root is refused.
 */
import { expect, test } from "vitest";
import { Note } from "../../../music/pitch/Note";
import { Scale } from "../../../music/pitch/Scale";
import { ScaleType } from "../../../music/pitch/ScaleType";
import { isUsualTonic } from "./isUsualTonic";
import { questionRoots } from "../questions/questionRoots";

// Dorian on Bb borrows from Ab and passes, while Locrian on F would borrow from Gb and is missing.
test.each([
  { scale: ScaleType.Major, tonics: "C D E F G A B Eb Ab Bb" },
  { scale: ScaleType.NaturalMinor, tonics: "C D E F G A B C# F# G#" },
  { scale: ScaleType.Dorian, tonics: "C D E F G A B C# F# Bb" },
  { scale: ScaleType.Lydian, tonics: "C D E F G A Db Eb Ab Bb" },
  { scale: ScaleType.Locrian, tonics: "D E F# G A B C# D# G# A#" },
  { scale: ScaleType.WholeTone, tonics: "C D E F G A B C# D# F# G# A# Db Eb Gb Ab Bb" },
])("scale $scale stands on $tonics", ({ scale, tonics }) => {
  const usual = questionRoots
    .map(([letter, alteration]) => new Note(letter, alteration))
    .filter((tonic) => isUsualTonic(tonic, new Scale(scale)))
    .map((tonic) => tonic.getName());
  // The order of the roots does not matter, but a tonic too many fails as well as one too few.
  expect(usual.toSorted()).toEqual(tonics.split(" ").toSorted());
});
