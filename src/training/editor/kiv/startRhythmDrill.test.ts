import { beforeAll, expect, test } from "vitest";
import { KIVDrillType } from "../../../core/KIVDrillType";
import type { ClassicPlace } from "../../../drills/classicNumbering";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import { CustomDrillTextMode } from "../../../drills/custom/CustomDrillTextMode";
import { kivDrillTextNumbers } from "../../../drills/kiv_catalogue/kivDrillTextNumbers";
import { DrillTimeSignature } from "../../../drills/rhythm/DrillTimeSignature";
import { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { getCustomDrillDescription, getCustomDrillTitle } from "../../describe/describeCustomDrill";
import { loadEnglishTexts } from "../editorForTests";
import { rememberChoices } from "../editorMemory";
import { dropOutdatedClassicDescription } from "./classicDescription";
import { drillIn } from "./rhythmEditorForTests";
import { startRhythmDrill } from "./startRhythmDrill";
import { timeSignatureChoice } from "./timeSignatureChoice";

const { RhythmImitation, RhythmDictations } = KIVDrillType;

beforeAll(loadEnglishTexts);

test("the drill that is being made stays until another type or a model is chosen", () => {
  const current = drillIn(RhythmImitation, "5/4");
  expect(startRhythmDrill(RhythmImitation, undefined, current)).toBe(current);
  expect(startRhythmDrill(RhythmDictations, undefined, current).getDrillConfig().timeSignatures).toBeUndefined();
  const copy = startRhythmDrill(RhythmImitation, { level: 1, chapter: 1, drill: 1 }, current);
  expect(copy.getDrillConfig().timeSignatures!.map(String)).toEqual(["{4/4, 0}"]);
  expect(getCustomDrillTitle(copy)).toBe("Rhythm imitation");
  expect(getCustomDrillDescription(copy)).toMatch(/quarter notes/i);
});

test("every copy keeps the text of its model until it has another meter or another figure", () => {
  const isTextKept = (drill: CustomDrill) => {
    dropOutdatedClassicDescription(drill);
    return drill.getProperty("description", -1) === CustomDrillTextMode.Custom;
  };
  const places = kivDrillTextNumbers.flatMap((chapters, level) =>
    chapters.flatMap((drills, chapter) =>
      drills.map((_, drill) => ({ level: level + 1, chapter: chapter + 1, drill: drill + 1 })),
    ),
  );
  const copy = (place: ClassicPlace) => startRhythmDrill(RhythmImitation, place);
  expect(places.filter((place) => !isTextKept(copy(place)))).toEqual([]);

  const changed = copy(places[0]!);
  // They would stay in the meter of the model.
  changed.getDrillConfig().questions = [];
  const meter = new DrillTimeSignature(TimeSignature.TS_3_4, 0);
  timeSignatureChoice.apply([meter], changed);
  expect(getCustomDrillDescription(changed)).toContain("3/4");
  const reduced = copy(places[0]!);
  reduced.getDrillConfig().getRhythmElements(TimeSignature.TS_4_4)!.pop();
  expect(isTextKept(reduced)).toBe(false);
  reduced.setProperty("description", CustomDrillTextMode.Custom);
  reduced.setCustomDescription("For Monday");
  expect(isTextKept(reduced)).toBe(true);
});

test("a new drill starts from what was last chosen for its type", () => {
  rememberChoices(drillIn(RhythmImitation), (remembered) => (remembered.getDrillConfig().tempo = 99));
  expect(startRhythmDrill(RhythmImitation).getDrillConfig().tempo).toBe(99);
  expect(startRhythmDrill(RhythmDictations).getDrillConfig().tempo).toBe(66);
});
