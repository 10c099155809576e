import { expect, test } from "vitest";
import { getPolyrhythmGrid, getStruckUnit } from "./PolyrhythmGrid";

test.each([
  { moment: "before the start", elapsed: -1, unit: undefined },
  { moment: "both voices", elapsed: 0, unit: 0 },
  { moment: "neither voice", elapsed: 299, unit: undefined },
  { moment: "the first voice", elapsed: 300, unit: 3 },
  { moment: "the second voice", elapsed: 499, unit: 4 },
  { moment: "a later cycle", elapsed: 1000 * 1200 + 950, unit: 9 },
])("in 4 against 3, $moment lights unit $unit", ({ elapsed, unit }) => {
  expect(getStruckUnit(getPolyrhythmGrid(4, 3), elapsed, 1200)).toBe(unit);
});
