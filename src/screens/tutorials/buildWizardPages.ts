import { AppId } from "../../core/AppId";
import { getString } from "../../core/texts/getString";
import type { TextKey } from "../../core/texts/TextKey";
import { RhythmWizardPageFactory } from "./kiv/RhythmWizardPageFactory";
import { WizardPage } from "./WizardPage";
import { ReadingWizardPageFactory } from "./yosk/ReadingWizardPageFactory";

interface WizardPageFactory {
  /** A new page each time, or none where the tutorial has only words or is over. Pages count from 1. */
  get(wizardId: string, pageNumber: number): WizardPage | undefined;
}

/** The pages of each app that draw or sound. */
const pageFactories: Readonly<Partial<Record<AppId, WizardPageFactory>>> = {
  [AppId.KIV]: RhythmWizardPageFactory,
  [AppId.YOSK]: ReadingWizardPageFactory,
};

/** A tutorial goes on until there is a page number with neither a special page nor a text. */
export function buildWizardPages(app: AppId, wizardId: string): WizardPage[] {
  const pages: WizardPage[] = [];
  for (let number = 1; ; number++) {
    const page = pageFactories[app]?.get(wizardId, number) ?? getTextPage(app, `${wizardId}_${number}`);
    if (!page) return pages;
    pages.push(page);
  }
}

function getTextPage(app: AppId, key: `${string}_${number}`): WizardPage | undefined {
  const text = findText(app, key);
  return text === undefined ? undefined : new WizardPage(text, findText(app, `${key}_title`));
}

function findText(app: AppId, key: TextKey<"wizards">): string | undefined {
  const text = getString(key, "wizards", app);
  return text === key ? undefined : text;
}
