import type { AppId } from "../../core/AppId";
import type { AppDataState } from "../../core/stores/AppDataState";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { DisplayOnceItems } from "../../core/stores/DisplayOnceItems";
import { buildWizardPages } from "./buildWizardPages";
import type { WizardPage } from "./WizardPage";

/** One or more tutorials of an app, shown as one row of pages in the language of the moment it was made. */
export class WizardDefinition {
  readonly pages: readonly WizardPage[];

  constructor(
    readonly app: AppId,
    readonly wizardIDs: readonly string[],
  ) {
    this.pages = wizardIDs.flatMap((id) => buildWizardPages(app, id));
  }

  /** Those of the tutorials that the user has not seen. One whose texts are missing waits until it has pages. */
  static getDue(
    displayOnceItems: AppDataState["displayOnceItems"],
    app: AppId,
    wizardIDs: readonly string[],
  ): WizardDefinition | undefined {
    const due = wizardIDs.filter(
      (id) => !DisplayOnceItems.hasBeenDisplayed(displayOnceItems, id) && buildWizardPages(app, id).length > 0,
    );
    return due.length > 0 ? new WizardDefinition(app, due) : undefined;
  }

  /** With `false` it is due again. */
  setAsDisplayed(displayed = true): void {
    const { app } = this;
    for (const id of this.wizardIDs) {
      getAppDataStore(app).dispatch({ type: "SetAsDisplayed", payload: { app, id, displayed } });
    }
  }
}
