import i18next from "i18next";
import { beforeAll, expect, test } from "vitest";
import { zav } from "../../../assets/texts/en/wizards.zav.json";
import { yosk } from "../../../assets/texts/en/wizards.yosk.json";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import type { DrillContentProps } from "../../drills/DrillProps";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { getWizardForDrill, listClassicWizardIds } from "./getWizardForDrill";

const { ZAV, KIV, YOSK } = AppId;
const { Classic, Easy, Arcade, QuickCustomDrill } = DrillMode;
const { IntervalRecognition, ChordSpelling, ChordSpellingRecognition, MelodicDictation } = ZAVDrillType;

beforeAll(() =>
  i18next.init({ lng: "en", resources: { en: { "zav-strings_wizards": zav, "yosk-strings_wizards": yosk } } }),
);

const drillOf = (app: AppId, type: DrillMode, number = "1.1.1", drillType?: ZAVDrillType) => {
  const [level, chapter, drill] = number.split(".").map(Number);
  return { app, type, level, chapter, drill, drillType } as DrillContentProps;
};

test.each([
  { drill: drillOf(ZAV, Easy, "1.1.1", IntervalRecognition), ids: "sound_drill", pages: 5 },
  { drill: drillOf(ZAV, Classic, "1.1.1", ChordSpelling), ids: "spelling_drill", pages: 6 },
  { drill: drillOf(ZAV, Arcade, "1.1.1", IntervalRecognition), ids: "arcade_drill", pages: 4 },
  { drill: drillOf(YOSK, Classic, "1.1.1"), ids: "drill_1_1_1 note_introduction_1_1_1", pages: 5 },
  { drill: drillOf(YOSK, Classic, "3.7.1"), ids: "drill_3_7_1 note_introduction_3_7_1", pages: 2 },
  { drill: drillOf(YOSK, Classic, "1.3.4"), ids: "key_signatures", pages: 1 },
  { drill: drillOf(YOSK, Arcade), ids: "arcade_drill", pages: 4 },
])("a newcomer to $drill.app is shown $ids in $pages pages", ({ drill, ids, pages }) => {
  const wizard = getWizardForDrill({}, drill)!;
  expect(wizard.wizardIDs.join(" ").replaceAll("wizard_", "")).toBe(ids);
  expect(wizard.pages).toHaveLength(pages);
});

test.each([
  { why: "notes are only read", drill: drillOf(ZAV, Classic, "1.1.1", ChordSpellingRecognition) },
  { why: "the user made the drill", drill: drillOf(ZAV, QuickCustomDrill, "1.1.1", IntervalRecognition) },
  { why: "no note is new", drill: drillOf(YOSK, Classic, "1.4.5") },
  { why: "its texts are missing", drill: drillOf(KIV, Arcade) },
])("there is no tutorial where $why", ({ drill }) => {
  expect(getWizardForDrill({}, drill)).toBeUndefined();
});

test("a drill of Zavelin has no tutorial of its own to bring back", () => {
  expect(listClassicWizardIds(ZAV, { level: 1, chapter: 1, drill: 1 })).toEqual([]);
});

test("a dictation gets both tutorials, each once, until they are reset", () => {
  const store = getAppDataStore(ZAV);
  const read = () => {
    const wizard = getWizardForDrill(
      store.getState().displayOnceItems,
      drillOf(ZAV, Classic, "1.1.1", MelodicDictation),
    );
    wizard?.setAsDisplayed();
    return wizard?.wizardIDs.join();
  };
  expect([read(), read(), read()]).toEqual(["wizard_spelling_drill", "wizard_sound_drill", undefined]);
  store.dispatch({ type: "ResetTutorials", payload: { app: ZAV } });
  expect(read()).toBe("wizard_spelling_drill");
});
