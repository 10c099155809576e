/*
 * Feeds short series of readings to the growth check, with one figure moving and the rest still.
 */
import { expect, test } from "vitest";
import { allFigures, findGrowth, type Figures } from "./findGrowth";

const steady = Object.fromEntries(allFigures.map((figure) => [figure, 5])) as Figures;

// Six readings make thirds of two. With dips, the lowest of 9 and 12 is 2 above the highest of 4
// and 7, so it grows; wavering, 7 less 7 is 0, which does not exceed the allowance of 0. NaN
// exceeds nothing.
test.each([
  { course: "one more each time", figure: "listeners", values: [7, 8, 9], grows: true },
  { course: "one more now and then", figure: "intervals", values: [0, 0, 1, 1, 1, 2], grows: true },
  { course: "rising, with dips", figure: "audio nodes", values: [4, 7, 6, 10, 9, 12], grows: true },
  { course: "wavering", figure: "audio nodes", values: [4, 7, 6, 5, 7, 9], grows: false },
  { course: "one late outlier", figure: "timeouts", values: [0, 0, 0, 0, 0, 3], grows: false },
  { course: "creeping within its allowance", figure: "heap MB", values: [14, 14.2, 14.3], grows: false },
  { course: "rising beyond its allowance", figure: "heap MB", values: [14, 15, 16], grows: true },
  { course: "not to be had", figure: "resident MB", values: [NaN, NaN, NaN], grows: false },
])("$figure, $course: grows is $grows", ({ figure, values, grows }) => {
  expect(findGrowth(values.map((value) => ({ ...steady, [figure]: value })))).toEqual(grows ? [figure] : []);
});
