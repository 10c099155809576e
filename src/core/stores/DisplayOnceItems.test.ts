import { expect, test } from "vitest";
import { createInitialAppData } from "./AppDataState";
import { appDataReducer } from "./appDataReducer";
import { AppId } from "../AppId";
import { hasSlotChanged } from "./cloudMarks";
import { createCloudSlotState } from "./CloudSyncState";
import { ConfigurationFragments, PopupHelpers } from "./displayOnceIds";
import { DisplayOnceItems } from "./DisplayOnceItems";
import { WizardIds } from "./WizardIds";

const app = AppId.YOSK;

function createDataWithSlot() {
  const state = createInitialAppData();
  state.cloudSyncState.slots[0] = { ...createCloudSlotState(), dataUID: "170" };
  return state;
}

test("each reset brings back its own items and leaves what a later version has sent", () => {
  const state = createDataWithSlot();
  const { MICROPHONE_DETECTION_WARNING, BLUETOOTH_WARNING } = PopupHelpers;
  const ids = [MICROPHONE_DETECTION_WARNING, BLUETOOTH_WARNING, ConfigurationFragments.NOTE_INPUT_STYLE];
  for (const id of [...ids, WizardIds.getNoteIntroductionId(1, 4, 11), "from_a_later_version"]) {
    DisplayOnceItems.setAsDisplayed(state, id);
  }
  DisplayOnceItems.resetTutorials(app, state);
  expect(Object.keys(state.displayOnceItems)).toEqual([
    "display_once_popup_helper_bluetooth_warning",
    "display_once_configuration_fragment_note_input_style",
    "display_once_from_a_later_version",
  ]);
  DisplayOnceItems.resetAllDisplayedItems(app, state);
  expect(Object.keys(state.displayOnceItems)).toEqual(["display_once_from_a_later_version"]);
});

test("a tutorial that has grown is shown again to those who saw less of it", () => {
  const state = createDataWithSlot();
  DisplayOnceItems.setAsDisplayed(state, WizardIds.KEY_SIGNATURES);
  expect(DisplayOnceItems.hasBeenDisplayed(state.displayOnceItems, WizardIds.KEY_SIGNATURES)).toBe(true);
  expect(DisplayOnceItems.hasBeenDisplayed(state.displayOnceItems, WizardIds.KEY_SIGNATURES, 2)).toBe(false);
});

test("a flag has its slot uploaded, even when an upload is under way", () => {
  const before = createDataWithSlot();
  const state = appDataReducer(before, { type: "SetAsDisplayed", payload: { id: WizardIds.ARCADE_DRILL } }, 0);
  expect(state.cloudSyncState.slots[0]?.dataUID).toBe("");
  expect([0, 1, 2, 3].filter((slot) => hasSlotChanged(slot, before, state))).toEqual([0]);
});
