import { AppId } from "../../../core/AppId";
import { getString } from "../../../core/texts/getString";
import { rhythmExamples } from "./rhythmExamples";
import { RhythmStaffWizardPage } from "./RhythmStaffWizardPage";

export const RhythmWizardPageFactory = {
  /** A new page with its example and its text, or none where a page has no example. */
  get(wizardId: string, pageNumber: number): RhythmStaffWizardPage | undefined {
    const key = `${wizardId}_${pageNumber}` as const;
    const example = rhythmExamples.get(key);
    return example && new RhythmStaffWizardPage(getString(key, "wizards", AppId.KIV), example);
  },
};
