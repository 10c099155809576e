import { expect, test } from "vitest";
import { layOut, staffOf } from "./staffForTests";

test("two staves need bars in pairs of the same meter", () => {
  const message = "Bars are inconsistent to be rendered on two staves: ";
  expect(() => layOut(staffOf(["2/4: 1/2", "1/2", "1/2"], true))).toThrow(message);
  expect(() => layOut(staffOf(["2/4: 1/2", "6/8: 1/2D"], true))).toThrow(message);
});
