import { expect, test } from "vitest";
import { getCircleItemXCoord, getCircleItemYCoord, getInterpolatedValue, roundToMaximumPlaces } from "./numbers";

test.each([
  { afterMs: 100, value: 10 },
  { afterMs: 500, value: 5 },
  { afterMs: 900, value: 0 },
])("a fade from 10 to 0 in the middle half of a second has reached $value after $afterMs ms", ({ afterMs, value }) => {
  const fade = { startFraction: 0.25, endFraction: 0.75, startValue: 10, endValue: 0 };
  expect(getInterpolatedValue(afterMs, 1000, fade)).toBe(value);
});

test("numbers are rounded as they are read", () => {
  expect([123.4567, 1.5, 2].map((value) => roundToMaximumPlaces(value, 2))).toEqual([123.46, 1.5, 2]);
});

test("items on a circle start at the top and go clockwise", () => {
  const places = [0, 1, 2, 3].map((i) =>
    [getCircleItemXCoord(i, 4, 10), getCircleItemYCoord(i, 4, 10)].map(Math.round),
  );
  expect(places).toEqual(
    [
      [0, -10],
      [10, 0],
      [0, 10],
      [-10, 0],
    ].map((place) => place.map((value) => expect.closeTo(value))),
  );
});
