import type { AppId } from "../../../core/AppId";
import { SlotNumber } from "../../../core/stores/SlotNumber";
import {
  deleteQuickCustomDrillString,
  getQuickCustomDrillString,
  storeQuickCustomDrillString,
} from "../../../drills/custom/quickCustomDrillStrings";
import { readEscapedText, readText } from "../CloudSlot";
import { mergeSavedList, type SavedList } from "./mergeSavedList";
import type { SlotKind } from "./SlotKind";

const splitUids = (text: string) => text.split("|").filter(Boolean);
const getDrillKey = (uid: string) => `customDrill_${uid}`;

const list: SavedList = {
  slot: SlotNumber.QuickDrills,
  lastSaveKey: "customDrills_lastSave",
  getUids: (state) => splitUids(state.customDrills),
  getLastSave: (state) => state.customDrills_lastSave,
  deleteRow: deleteQuickCustomDrillString,

  storeRows(app, cloud) {
    const store = (uid: string) => storeQuickCustomDrillString(app, uid, readEscapedText(cloud, getDrillKey(uid)));
    return Promise.all(splitUids(readText(cloud, "customDrills")).map(store));
  },

  takeList(state, cloud, lastSave) {
    state.customDrills = readText(cloud, "customDrills");
    state.customDrills_lastSave = lastSave;
  },
};

/** The quick custom drills, each with its best score. */
export const quickDrillsSlot: SlotKind = {
  hasContent: (state) => state.customDrills !== "",

  build: async (app, state) => ({
    customDrills: state.customDrills || undefined,
    [list.lastSaveKey]: String(state.customDrills_lastSave),
    ...Object.fromEntries(await Promise.all(list.getUids(state).map((uid) => writeDrill(app, uid)))),
    lastResetUID: state.cloudSyncState.slots[list.slot]?.lastResetUID || undefined,
  }),

  merge: (app, cloud) => mergeSavedList(list, app, cloud),
};

async function writeDrill(app: AppId, uid: string): Promise<[key: string, text: string]> {
  return [getDrillKey(uid), await getQuickCustomDrillString(app, uid)];
}
