import { expect, test } from "vitest";
import { DrillTypeHelper } from "./DrillTypeHelper";

const used = (...types: number[]) =>
  Array.from({ length: 11 }, (_, i) => (types.includes(i + 1) ? "1" : "0")).join("|");

test.each([
  { one: used(1), other: used(2), merged: used(1, 2) },
  { one: used(11), other: used(11), merged: used(11) },
  { one: "1|1", other: used(4), merged: used(4) },
  { one: "", other: "", merged: used() },
])("$one and $other together are $merged", ({ one, other, merged }) => {
  expect(DrillTypeHelper.mergeHasBeenUsed(one, other)).toBe(merged);
});
