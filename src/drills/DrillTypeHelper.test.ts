import { expect, test, vi } from "vitest";
import { DrillTypeHelper } from "./DrillTypeHelper";
import { ZAVDrillType, zavDrillTypes } from "./ZAVDrillType";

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

test.each([
  { flags: used(2, 5), type: ZAVDrillType.ChordRecognition, isUsed: true },
  { flags: used(2, 5), type: ZAVDrillType.ChordSpelling, isUsed: false },
  { flags: "1|1", type: ZAVDrillType.IntervalSpelling, isUsed: false },
])("by $flags, type $type has been used: $isUsed", ({ flags, type, isUsed }) => {
  expect(DrillTypeHelper.hasBeenUsed(flags, type)).toBe(isUsed);
});

test("a written chord that is named is a drill of its own kind, and a dictation is heard and written", () => {
  const { isASoundDrill, isASpellingDrill, isASpellingRecognitionDrill } = DrillTypeHelper;
  const describe = (type: ZAVDrillType) =>
    [isASoundDrill, isASpellingDrill, isASpellingRecognitionDrill].map((isOfThisKind) => isOfThisKind(type));
  expect(describe(ZAVDrillType.ChordSpellingRecognition)).toEqual([false, false, true]);
  expect(describe(ZAVDrillType.MelodicDictation)).toEqual([true, true, false]);
});
