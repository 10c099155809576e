import { SlotNumber } from "../../../core/stores/SlotNumber";
import {
  deleteQuickCustomDrillString,
  getQuickCustomDrillStrings,
  storeQuickCustomDrillString,
} from "../../../drills/custom/quickCustomDrillStrings";
import { readEscapedText, readNumber, readText } from "../CloudSlot";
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
    return new Map(keys.map((key) => [key.slice(drillKeyStart.length), { [key]: content[key] }]));
  },

  storeRow: (app, uid, row) => storeQuickCustomDrillString(app, uid, readEscapedText(row, getDrillKey(uid))),
  deleteRow: deleteQuickCustomDrillString,

  takeList(state, content) {
    state.customDrills = readText(content, uidsKey);
    state.customDrills_lastSave = readNumber(content, lastSaveKey) ?? 0;
  },
});
