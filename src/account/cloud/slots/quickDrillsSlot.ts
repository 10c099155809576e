import { SlotNumber } from "../../../core/stores/SlotNumber";
import {
  deleteQuickCustomDrillString,
  getQuickCustomDrillStrings,
  storeQuickCustomDrillString,
} from "../../../drills/custom/quickCustomDrillStrings";
import { readEscapedText, readText } from "../CloudSlot";
import { createSavedListSlot } from "./createSavedListSlot";

const slot = SlotNumber.QuickDrills;
const uidsKey = "customDrills";
const lastSaveKey = "customDrills_lastSave";
const drillKeyStart = "customDrill_";
const getDrillKey = (uid: string) => drillKeyStart + uid;

/** The quick custom drills, each with its best score. */
export const quickDrillsSlot = createSavedListSlot({
  slot,
  uidsKey,
  separator: "|",
  lastSaveKey,
  getUidsText: (state) => state.customDrills,
  getLastSave: (state) => state.customDrills_lastSave,

  async build(app, state, uids) {
    const texts = await getQuickCustomDrillStrings(app, uids);
    return {
      [uidsKey]: state.customDrills || undefined,
      [lastSaveKey]: String(state.customDrills_lastSave),
      ...Object.fromEntries(uids.map((uid, i) => [getDrillKey(uid), texts[i]])),
      lastResetUID: state.cloudSyncState.slots[slot]?.lastResetUID || undefined,
    };
  },

  readRows(content) {
    const keys = Object.keys(content).filter((key) => key.startsWith(drillKeyStart) && readText(content, key));
    return new Map(keys.map((key) => [key.slice(drillKeyStart.length), readEscapedText(content, key)]));
  },

  storeRow: storeQuickCustomDrillString,
  deleteRow: deleteQuickCustomDrillString,

  takeList(state, rows, lastSave) {
    state.customDrills = [...rows.keys()].join("|");
    state.customDrills_lastSave = lastSave;
  },
});
