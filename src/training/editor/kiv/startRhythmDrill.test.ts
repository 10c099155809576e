import { beforeAll, expect, test } from "vitest";
import { KIVDrillType } from "../../../core/KIVDrillType";
import { getCustomDrillDescription, getCustomDrillTitle } from "../../describe/describeCustomDrill";
import { loadEnglishTexts } from "../editorForTests";
import { rememberChoices } from "../editorMemory";
import { drillIn } from "./rhythmEditorForTests";
import { startRhythmDrill } from "./startRhythmDrill";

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

test("a new drill starts from what was last chosen for its type", () => {
  rememberChoices(drillIn(RhythmImitation), (remembered) => (remembered.getDrillConfig().tempo = 99));
  expect(startRhythmDrill(RhythmImitation).getDrillConfig().tempo).toBe(99);
  expect(startRhythmDrill(RhythmDictations).getDrillConfig().tempo).toBe(66);
});
