import { expect, test } from "vitest";
import { KIVDrillType } from "../../../core/KIVDrillType";
import { classicDrills } from "../../../drills/kiv/rhythmDrillsForTests";
import { DrillRhythmElement } from "../../../drills/rhythm/DrillRhythmElement";
import { RhythmElement } from "../../../music/rhythm/RhythmElement";
import { parseItems, parseTimeSignature } from "../../../music/rhythm/rhythmNotation";
import { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { drillIn, write } from "./rhythmEditorForTests";
import { RhythmElementEdit } from "./RhythmElementEdit";
import { checkRhythmElements, RhythmElementPage } from "./RhythmElementPage";
import { startRhythmDrill } from "./startRhythmDrill";

const { TS_2_4, TS_3_4 } = TimeSignature;

function configWith(...rhythms: string[]) {
  const config = drillIn(KIVDrillType.RhythmImitation, "2/4", "3/4").getDrillConfig();
  for (const rhythm of rhythms) config.addRhythmElement(TS_2_4, new RhythmElement(...parseItems(rhythm)), 3);
  return config;
}
const pageWith = (...rhythms: string[]) => new RhythmElementPage(TS_2_4, configWith(...rhythms));
const rhythmsOf = (page: RhythmElementPage) => page.elements.map(({ rhythmElement }) => rhythmElement.elements);

test.each([
  { what: "a note before blanks", presses: "8", element: "8" },
  { what: "a lone tie", presses: "~", element: "~" },
  { what: "an empty triplet", presses: "3:2/8 <", element: "3:2/8" },
  { what: "a full triplet", presses: "3:2/8 8r 8", element: "3:2/8 8 8r 8" },
  { what: "what fits into the bar", presses: "4. 8 4", element: "4. 8" },
])("$what is an element", ({ presses, element }) => {
  const page = pageWith();
  const edit = new RhythmElementEdit(page);
  write(edit.input, presses);
  expect(edit.finish()).toBeUndefined();
  expect(rhythmsOf(page)).toEqual([parseItems(element)]);
  expect(page.elements[0]).toMatchObject({ weight: 1, mandatory: false, startingQuestion: 0 });
});

test.each([
  { what: "nothing", presses: "", key: "custom_drill_empty_rhythm_element" },
  { what: "a note behind a blank", presses: "> 8", key: "custom_drill_invalid_rhythm_element" },
  { what: "a note and an empty triplet", presses: "4 3:2/8 <", key: "custom_drill_partial_tuplet_in_rhythm_element" },
  { what: "two thirds of a triplet", presses: "3:2/8 8", key: "custom_drill_partial_tuplet_in_rhythm_element" },
  { what: "what the page has", presses: "8 8", key: "custom_drill_existing_rhythm_element" },
])("$what is refused", ({ presses, key }) => {
  const page = pageWith("8 8");
  const edit = new RhythmElementEdit(page);
  write(edit.input, presses);
  expect(edit.finish()).toEqual({ key });
  expect(page.elements).toHaveLength(1);
});

test("an element keeps its place and weight when it is changed, and cannot become another one of the page", () => {
  const page = pageWith("4", "2");
  const edit = new RhythmElementEdit(page, page.elements[0]);
  write(edit.input, "^ 2");
  expect(edit.finish()).toEqual({ key: "custom_drill_existing_rhythm_element" });
  write(edit.input, "^ 4.");
  expect(edit.finish()).toBeUndefined();
  expect(rhythmsOf(page)).toEqual([parseItems("4."), parseItems("2")]);
  expect(page.elements[0]!.weight).toBe(3);
});

test("a weight is changed for one meter, also where two shared the element", () => {
  const config = configWith("4", "2");
  config.setRhythmElements(TS_3_4, [...config.getRhythmElements(TS_2_4)!]);
  const page = new RhythmElementPage(TS_2_4, config);
  page.elements[0]!.weight = 0;
  page.apply(config);
  expect(checkRhythmElements(TS_2_4, config.getRhythmElements(TS_2_4))?.key).toBe(
    "custom_drill_not_enough_rhythm_elements_weight",
  );
  expect(config.getTotalWeight(TS_3_4)).toBe(6);
});

test.each([
  { meter: "3/4", rhythms: ["2", "2r"], key: "custom_drill_rhythm_elements_fill_no_bar" },
  { meter: "4/4", rhythms: ["1r", "2."], key: "custom_drill_rhythm_elements_only_rests" },
  // In a row they would be written as one rest, so they make no bar either.
  { meter: "4/4", rhythms: ["4r", "2r"], key: "custom_drill_rhythm_elements_only_rests" },
  { meter: "12/4", rhythms: ["8", "8 8"], key: "custom_drill_rhythm_elements_too_many_notes" },
  { meter: "2/4", rhythms: ["8 8", "3:2/4"], key: undefined },
  // By the advanced rules, which can be chosen later.
  { meter: "7/8 (2+2+3)", rhythms: ["4.", "8r"], key: undefined },
])("$rhythms in $meter are refused because of $key", ({ meter, rhythms, key }) => {
  const elements = rhythms.map((text) => new DrillRhythmElement(new RhythmElement(...parseItems(text)), 1, false, 0));
  expect(checkRhythmElements(parseTimeSignature(meter), elements)?.key).toBe(key);
});

test("a page holds 64 elements", () => {
  const page = pageWith(...Array.from({ length: 64 }, () => "4"));
  expect(page.checkRoom()).toEqual({ key: "custom_drill_max_rhythm_elements", values: { max: 64 } });
  page.remove(page.elements[0]!);
  expect(page.checkRoom()).toBeUndefined();
});

test("every classic drill passes the pages as it is, and its elements come out of the editor as they went in", () => {
  const faults = classicDrills.flatMap((model) => {
    const config = startRhythmDrill(model.drillType, model).getDrillConfig();
    return config.timeSignatures!.flatMap(({ timeSignature }) => {
      const page = new RhythmElementPage(timeSignature, config);
      const changed = page.elements.filter((element) => {
        const before = element.rhythmElement;
        return new RhythmElementEdit(page, element).finish() ?? !element.rhythmElement.equals(before);
      });
      const found = [checkRhythmElements(timeSignature, page.elements)?.key ?? [], changed.map(String)].flat();
      return found.map(
        (fault) => `${model.level}.${model.chapter}.${model.drill} in ${timeSignature.toString()}: ${fault}`,
      );
    });
  });
  expect(faults).toEqual([]);
});
