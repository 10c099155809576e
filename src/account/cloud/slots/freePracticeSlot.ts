import { SlotNumber } from "../../../core/stores/SlotNumber";
import { decodeBase64, encodeBase64 } from "../../../core/utils/base64";
import { getUserContentDatabase, type UserContent } from "../../../drills/custom/UserContentDatabase";
import { readEscapedText, readNumber, readText, type CloudSlot } from "../CloudSlot";
import { createSavedListSlot } from "./createSavedListSlot";

const uidsKey = "saved_free_practice_uids";
const lastSaveKey = "free_practice_configurations_lastSave";
const getPrefix = (uid: string) => `free_practice_${uid}_`;
const getTable = () => getUserContentDatabase().freePracticeTable;

/** The saved configurations of Kivrel's free practice. Each key of a record travels by itself. */
export const freePracticeSlot = createSavedListSlot({
  slot: SlotNumber.FreePractice,
  uidsKey,
  separator: ",",
  lastSaveKey,
  getUidsText: (state) => state.savedFreePracticeUids,
  getLastSave: (state) => state.freePracticeConfigurationsLastSave,

  async build(app, state, uids) {
    const rows = await getTable().bulkGet(uids.map((uid) => `${app}-${uid}`));
    return {
      [uidsKey]: state.savedFreePracticeUids,
      [lastSaveKey]: String(state.freePracticeConfigurationsLastSave),
      ...Object.fromEntries(uids.flatMap((uid, index) => writeRow(uid, rows[index]))),
    };
  },

  readRows(content) {
    const rows = new Map<string, Record<string, unknown>>();
    for (const [key, value] of Object.entries(content)) {
      const uid = /^free_practice_([^_]+)_/.exec(key)?.[1];
      if (uid === undefined) continue;
      const row = rows.get(uid) ?? {};
      row[key] = value;
      rows.set(uid, row);
    }
    return rows;
  },

  storeRow: (app, uid, row) => getTable().put({ id: `${app}-${uid}`, data: readRow(row, uid) }),
  deleteRow: (app, uid) => getTable().delete(`${app}-${uid}`),

  takeList(state, content, uids) {
    state.savedFreePracticeUids = readText(content, uidsKey);
    const names = uids.map((uid) => [uid, readEscapedText(content, `${getPrefix(uid)}name`)] as const);
    state.savedFreePracticeNames = Object.fromEntries(names.filter(([, name]) => name !== ""));
    state.freePracticeConfigurationsLastSave = readNumber(content, lastSaveKey) ?? 0;
  },
});

/** Nothing for a record that is damaged, as for one that is missing. */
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

function readRow(row: CloudSlot, uid: string): string {
  const record = Object.fromEntries(
    Object.entries(row).map(([key, value]) => [key.slice(getPrefix(uid).length), value]),
  );
  if ("loop" in record && typeof record.loop !== "boolean") record.loop = true;
  return encodeBase64(JSON.stringify(record));
}
