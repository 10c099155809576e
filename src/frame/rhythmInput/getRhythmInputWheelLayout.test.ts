import { expect, test } from "vitest";
import { KIVDrillType } from "../../core/KIVDrillType";
import { DrillConfig } from "../../drills/rhythm/DrillConfig";
import { InputWheelType } from "../../drills/rhythm/InputWheelType";
import { Bar } from "../../music/rhythm/Bar";
import { itemsOf } from "../../music/rhythm/rhythmForTests";
import { TimeSignature } from "../../music/rhythm/TimeSignature";
import { getRhythmInputWheelLayout } from "./getRhythmInputWheelLayout";

const { Dynamic, FullWithDynamicTuplets } = InputWheelType;

function drillOf(rhythm: string, inputWheelType: InputWheelType): DrillConfig {
  const config = Object.assign(DrillConfig.getDefaultConfig(KIVDrillType.RhythmDictations), { inputWheelType });
  const bar = new Bar(TimeSignature.TS_12_2);
  bar.setElements(itemsOf(rhythm));
  config.addQuestion(bar);
  return config;
}

const all = [1, 2, 4, 8, 16, 32];

// `wheels`: the small one, the page of the rests and the page of the tuplets.
test.each<{
  rhythm: string;
  type?: InputWheelType;
  notes: number[];
  rests: number[];
  items: number;
  wheels: boolean[];
}>([
  { rhythm: "1/8 1/4 1/8", notes: [4, 8], rests: [], items: 2, wheels: [false, false, false] },
  // The eighths of a triplet can be written although no plain eighth occurs, and rests follow the notes backwards.
  { rhythm: "3(:2){1/8} 1/8R 1/4R 1/4", notes: [4, 8], rests: [8, 4], items: 5, wheels: [false, false, false] },
  {
    rhythm: "1/1 1/2 1/4 1/8 1/16D 1/1R 1/2R 1/4R 1/8R",
    ...{ notes: [1, 2, 4, 8, 16], rests: [1, 2, 4, 8], items: 10, wheels: [true, true, false] },
  },
  {
    rhythm: "3(:2){1/8} 1/8",
    type: FullWithDynamicTuplets,
    ...{ notes: all, rests: all, items: 16, wheels: [true, true, false] },
  },
])("the wheel for $rhythm has $items items", ({ rhythm, type = Dynamic, notes, rests, items, wheels }) => {
  const layout = getRhythmInputWheelLayout(drillOf(rhythm, type));
  expect(layout).toMatchObject({ notes, rests, numberOfItems: items });
  expect([layout.drawSmallWheel, !layout.useSameWheelForNotesAndRests, layout.useTupletWheel]).toEqual(wheels);
});

test("an editor's wheel offers everything, with the tuplets on a page of their own", () => {
  const layout = getRhythmInputWheelLayout();
  expect(layout).toMatchObject({ notes: all, rests: all, numberOfItems: 24, useTupletWheel: true });
  expect(layout.tuplets.map((tuplet) => tuplet.getText())).toEqual([
    "2",
    "3",
    "4",
    "5:4",
    "5:6",
    "6",
    "7:4",
    "7:6",
    "7:8",
  ]);
});
