import { SlotNumber } from "../../../core/stores/SlotNumber";
import { decodeBase64, encodeBase64 } from "../../../core/utils/base64";
import { getUserContentDatabase, type UserContent } from "../../../drills/custom/UserContentDatabase";
import { readEscapedText, readText, type CloudSlot } from "../CloudSlot";
import { mergeSavedList, type SavedList } from "./mergeSavedList";
import type { SlotKind } from "./SlotKind";

const uidsKey = "saved_free_practice_uids";
const splitUids = (text: string) => text.split(",").filter(Boolean);
const getPrefix = (uid: string) => `free_practice_${uid}_`;
const getTable = () => getUserContentDatabase().freePracticeTable;

const list: SavedList = {
  slot: SlotNumber.FreePractice,
  lastSaveKey: "free_practice_configurations_lastSave",
  getUids: (state) => splitUids(state.savedFreePracticeUids),
  getLastSave: (state) => state.freePracticeConfigurationsLastSave,
  deleteRow: (app, uid) => getTable().delete(`${app}-${uid}`),

  storeRows(app, cloud) {
    const uids = splitUids(readText(cloud, uidsKey));
    return getTable().bulkPut(uids.map((uid) => ({ id: `${app}-${uid}`, data: readRow(cloud, uid) })));
  },

  takeList(state, cloud, lastSave) {
    state.savedFreePracticeUids = readText(cloud, uidsKey);
    const names = list.getUids(state).map((uid) => [uid, readEscapedText(cloud, `${getPrefix(uid)}name`)] as const);
    state.savedFreePracticeNames = Object.fromEntries(names.filter(([, name]) => name !== ""));
    state.freePracticeConfigurationsLastSave = lastSave;
  },
};

/** The saved configurations of Kivrel's free practice. Each key of a record travels by itself. */
export const freePracticeSlot: SlotKind = {
  hasContent: (state) => state.savedFreePracticeUids !== "",

  async build(app, state) {
    const uids = list.getUids(state);
    const rows = await getTable().bulkGet(uids.map((uid) => `${app}-${uid}`));
    return {
      [uidsKey]: state.savedFreePracticeUids,
      [list.lastSaveKey]: String(state.freePracticeConfigurationsLastSave),
      ...Object.fromEntries(uids.flatMap((uid, index) => writeRow(uid, rows[index]))),
    };
  },

  merge: (app, cloud) => mergeSavedList(list, app, cloud),
};

/** A record that is missing or damaged must not keep the others from the cloud. */
function writeRow(uid: string, row: UserContent | undefined): [key: string, value: unknown][] {
  if (!row) return [];
  try {
    return Object.entries(JSON.parse(decodeBase64(row.data)) as object).map(([key, value]) => [
      getPrefix(uid) + key,
      value,
    ]);
  } catch {
    return [];
  }
}

function readRow(cloud: CloudSlot, uid: string): string {
  const prefix = getPrefix(uid);
  const entries = Object.entries(cloud).filter(([key]) => key.startsWith(prefix));
  const record = Object.fromEntries(entries.map(([key, value]) => [key.slice(prefix.length), value]));
  if ("loop" in record && typeof record.loop !== "boolean") record.loop = true;
  return encodeBase64(JSON.stringify(record));
}
