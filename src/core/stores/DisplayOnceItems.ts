import type { AppDataState } from "./AppDataState";
import type { AppId } from "../AppId";
import { ConfigurationFragments, InfoCards, OverlayHelpers, PopupHelpers } from "./displayOnceIds";
import { WizardIds } from "./WizardIds";

const getKey = (id: string) => `display_once_${id}`;

const getIds = (app: AppId) =>
  [InfoCards, PopupHelpers, OverlayHelpers, ConfigurationFragments, WizardIds].flatMap(({ LIST }) => LIST[app]);

/** Tutorials, hints and questions that a user should see only once. What changes them works on the state being built. */
export const DisplayOnceItems = {
  /** The keys under which the flags of an app are stored. */
  getKeyList(app: AppId): string[] {
    return getIds(app).map(getKey);
  },

  hasBeenDisplayed(items: AppDataState["displayOnceItems"], id: string, numberOfSteps = 1): boolean {
    return (items[getKey(id)] ?? 0) >= numberOfSteps;
  },

  setAsDisplayed(state: AppDataState, id: string, displayed = true, numberOfSteps = 1): void {
    if (displayed) state.displayOnceItems[getKey(id)] = numberOfSteps;
    else delete state.displayOnceItems[getKey(id)];
  },

  resetAllDisplayedItems(app: AppId, state: AppDataState): void {
    forget(state, getIds(app));
  },

  /** Keeps what is no tutorial: the answers to questions, and warnings. */
  resetTutorials(app: AppId, state: AppDataState): void {
    forget(state, [...PopupHelpers.TUTORIALS[app], ...OverlayHelpers.LIST[app], ...WizardIds.LIST[app]]);
  },
};

/** Flags of ids that no list names come from other devices and go back to them untouched. */
function forget(state: AppDataState, ids: readonly string[]): void {
  for (const id of ids) DisplayOnceItems.setAsDisplayed(state, id, false);
}
