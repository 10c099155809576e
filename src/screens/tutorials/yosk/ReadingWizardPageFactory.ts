import { Clef } from "../../../music/pitch/Clef";
import type { PageItem } from "./ExampleStaff";
import {
  introduceClef,
  introduceClefs,
  introduceKeySignatures,
  introduceNoteNames,
  introduceNotes,
  introduceStaff,
} from "./readingLessons";
import { ReadingWizardPage } from "./ReadingWizardPage";

/** By tutorial and page number. */
const fullSizePages: Readonly<Record<string, () => PageItem[]>> = {
  wizard_drill_1_1_1_2: introduceStaff,
  wizard_drill_1_1_1_3: introduceClefs,
  wizard_drill_1_1_1_4: introduceNoteNames,
  wizard_drill_1_5_1_1: () => introduceClef(Clef.BassClef, "bass", 6),
  wizard_drill_2_1_1_1: () => introduceClef(Clef.AltoClef, "alto", 4),
  wizard_drill_2_5_1_1: () => introduceClef(Clef.TenorClef, "tenor", 6),
  wizard_drill_3_1_1_1: () => introduceClef(Clef.SopranoClef, "soprano", 0),
  wizard_drill_3_4_1_1: () => introduceClef(Clef.MezzoSopranoClef, "mezzo_soprano", 2),
  wizard_drill_3_7_1_1: () => introduceClef(Clef.BaritoneClef, "baritone", 4),
  wizard_key_signatures_1: introduceKeySignatures,
};

/** Its one page, after level, chapter and drill. */
const noteIntroduction = /^wizard_note_introduction_(\d+)_(\d+)_(\d+)_1$/;

/** The pages of Yoskel's tutorials that have staves. */
export const ReadingWizardPageFactory = {
  get(wizardId: string, pageNumber: number): ReadingWizardPage | undefined {
    const key = `${wizardId}_${pageNumber}`;
    const getItems = fullSizePages[key];
    if (getItems) return new ReadingWizardPage(getItems(), true);
    const [, level, chapter, drill] = noteIntroduction.exec(key)?.map(Number) ?? [];
    if (!level || !chapter || !drill) return undefined;
    return new ReadingWizardPage(introduceNotes({ level, chapter, drill }), false);
  },
};
