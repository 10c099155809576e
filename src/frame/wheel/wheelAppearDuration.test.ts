/*
 * Pins the wait for a wheel: 700 ms for the main circle alone, 400 more for a small one, 200 for a
 * centre button.
 */
import { expect, test } from "vitest";
import { wheelAppearDuration } from "./wheelAppearDuration";

test.each([
  { small: false, center: false, duration: 700 },
  { small: false, center: true, duration: 900 },
  { small: true, center: false, duration: 1100 },
  { small: true, center: true, duration: 1300 },
])("small circle $small, centre button $center: $duration ms", ({ small, center, duration }) => {
  expect(wheelAppearDuration(small, center)).toBe(duration);
});
