import { expect, test } from "vitest";
import { Scale } from "../../../music/pitch/Scale";
import { ScaleType } from "../../../music/pitch/ScaleType";
import { DictationNoteLimit } from "./DictationNoteLimit";
import { getMelodyLimit } from "./getMelodyLimit";

/** From the octave below to two octaves above, in the order of the enumeration. */
test.each([
  { scale: ScaleType.Major, limits: [0, -1, -3, -4, -7, 4, 6, 7, 11, 14] },
  { scale: ScaleType.MajorPentatonic, limits: [0, 0, -2, -2, -5, 3, 4, 5, 8, 10] },
  { scale: ScaleType.MinorPentatonic, limits: [0, -1, -2, -3, -5, 3, 4, 5, 8, 10] },
  { scale: ScaleType.Blues, limits: [0, -1, -2, -4, -6, 4, 5, 6, 10, 12] },
  { scale: ScaleType.WholeTone, limits: [0, -1, -2, -3, -6, 3, 5, 6, 9, 12] },
  { scale: ScaleType.Diminished, limits: [0, -1, -4, -5, -8, 4, 7, 8, 12, 16] },
  { scale: ScaleType.DominantDiminished, limits: [0, -1, -3, -4, -8, 5, 7, 8, 13, 16] },
  { scale: undefined, limits: [0, -2, -5, -7, -12, 7, 11, 12, 19, 24] },
])("how far a melody may go in scale $scale", ({ scale, limits }) => {
  const all = Object.values(DictationNoteLimit).filter((limit) => typeof limit === "number");
  expect(all.map((limit) => getMelodyLimit(limit, scale === undefined ? undefined : new Scale(scale)))).toEqual(limits);
});
