import { expect, test, vi } from "vitest";
import { DrillTypeHelper } from "./DrillTypeHelper";
import { zavDrillTypes } from "./ZAVDrillType";

// Profiles have to outlive the next type that somebody adds, so here there is already one more.
vi.mock("./ZAVDrillType", async (importOriginal) => {
  const original = await importOriginal<typeof import("./ZAVDrillType")>();
  return { ...original, zavDrillTypes: [...original.zavDrillTypes, original.zavDrillTypes.length + 1] };
});

const used = (...types: number[]) => zavDrillTypes.map((type) => (types.includes(type) ? "1" : "0")).join("|");

test.each([
  { one: used(1), other: used(2), merged: used(1, 2) },
  { one: used(11), other: used(11), merged: used(11) },
  { one: "1|0|0|0|0|0|0|0|0|0|1", other: used(12), merged: used(1, 11, 12) },
  { one: "1|1", other: used(4), merged: used(4) },
  { one: "", other: "", merged: used() },
])("$one and $other together are $merged", ({ one, other, merged }) => {
  expect(DrillTypeHelper.mergeHasBeenUsed(one, other)).toBe(merged);
});
