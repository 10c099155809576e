import { expect, test } from "vitest";
import { getCircleItemXCoord, getCircleItemYCoord, roundToMaximumPlaces } from "./numbers";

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
