import type { AppId } from "../../core/AppId";
import type { AppDataState } from "../../core/stores/AppDataState";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { DisplayOnceItems } from "../../core/stores/DisplayOnceItems";
import { buildWizardPages } from "./buildWizardPages";
import type { WizardPage } from "./WizardPage";

/** One or more tutorials of an app, shown as one row of pages in the language of the moment it was made. */
export class WizardDefinition {
  private constructor(
    readonly app: AppId,
    readonly wizardIDs: readonly string[],
    readonly pages: readonly WizardPage[],
  ) {}

  /** Finds the first tutorial that the user has not seen. One without texts waits until it has pages. */
  static getDue(
    displayOnceItems: AppDataState["displayOnceItems"],
    app: AppId,
    wizardIDs: readonly string[],
  ): WizardDefinition | undefined {
    const due = wizardIDs
      .filter((id) => !DisplayOnceItems.hasBeenDisplayed(displayOnceItems, id))
      .map((id) => ({ id, pages: buildWizardPages(app, id) }))
      .filter(({ pages }) => pages.length > 0);
    if (due.length === 0) return undefined;
    return new WizardDefinition(
      app,
      due.map(({ id }) => id),
      due.flatMap(({ pages }) => pages),
    );
  }

  setAsDisplayed(): void {
    setWizardsAsDisplayed(this.app, this.wizardIDs, true);
  }
}

/** Marks tutorials as seen or, with `false`, as due again. */
export function setWizardsAsDisplayed(app: AppId, wizardIDs: readonly string[], displayed: boolean): void {
  for (const id of wizardIDs) {
    getAppDataStore(app).dispatch({ type: "SetAsDisplayed", payload: { id, displayed } });
  }
}
