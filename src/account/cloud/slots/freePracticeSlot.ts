import { SlotNumber } from "../../../core/stores/SlotNumber";
import { encodeBase64 } from "../../../core/utils/base64";
import { getUserContentDatabase, type UserContent } from "../../../drills/custom/UserContentDatabase";
import { describeCopy, findFreeName } from "../../../drills/kiv/freePractice/copyOfConfiguration";
import { parseRecord } from "../../../drills/kiv/freePractice/freePracticeRecord";
import { savedPart } from "../../../drills/kiv/freePractice/savedConfigurations";
import { readEscapedText, type CloudSlot } from "../CloudSlot";
import { createSavedListSlot } from "./createSavedListSlot";

const uidsKey = "saved_free_practice_uids";
const lastSaveKey = "free_practice_configurations_lastSave";
const getTable = () => getUserContentDatabase().freePracticeTable;

/** The saved configurations of Kivrel's free practice. Each key of a record travels by itself. */
export const freePracticeSlot = createSavedListSlot({
  slot: SlotNumber.FreePractice,
  uidsKey,
  separator: ",",
  lastSaveKey,
  changesKey: "free_practice_configurations_changes",
  getUidsText: (state) => state.savedFreePracticeUids,
  getLastSave: (state) => state.freePracticeConfigurationsLastSave,
  getChanges: (state) => state.freePracticeConfigurationsChanges,

  async build(app, state, uids) {
    const rows = await getTable().bulkGet(uids.map((uid) => `${app}-${uid}`));
    return {
      [uidsKey]: state.savedFreePracticeUids,
      [lastSaveKey]: String(state.freePracticeConfigurationsLastSave),
      ...Object.fromEntries(uids.flatMap((uid, index) => writeRow(uid, rows[index]))),
    };
  },

  readRows(content) {
    const records = new Map<string, Record<string, unknown>>();
    for (const key of Object.keys(content)) {
      const [, uid, member] = /^free_practice_([^_]+)_(.+)/.exec(key) ?? [];
      if (uid === undefined || member === undefined) continue;
      const record = records.get(uid) ?? {};
      record[member] = readMember(content, key, member);
      records.set(uid, record);
    }
    return new Map([...records].map(([uid, record]) => [uid, JSON.stringify(record)]));
  },

  /** What one cannot hear is no loss: of the same staves the options that were saved last remain. */
  join: (_, { ours, theirs, isOursLater, areBothNew }) =>
    areBothNew && getStaves(ours) !== getStaves(theirs) ? undefined : isOursLater(savedPart) ? ours : theirs,

  createCopy(row, others) {
    const record = readRecord(row);
    const { name = "" } = record;
    const copy = findFreeName(
      name,
      Array.from(others, (other) => readRecord(other).name ?? ""),
    );
    return { row: JSON.stringify({ ...record, name: copy }), message: describeCopy(name, copy) };
  },

  storeRow: (app, uid, row) => getTable().put({ id: `${app}-${uid}`, data: encodeBase64(row) }),
  deleteRow: (app, uid) => getTable().delete(`${app}-${uid}`),

  takeList(state, { rows, lastSave, changes, replaced, copies }) {
    state.savedFreePracticeUids = [...rows.keys()].join(",");
    const names = [...rows].map(([uid, row]) => [uid, readRecord(row).name ?? ""] as const);
    state.savedFreePracticeNames = Object.fromEntries(names.filter(([, name]) => name !== ""));
    state.freePracticeConfigurationsLastSave = lastSave;
    state.freePracticeConfigurationsChanges = changes;
    const last = state.lastSavedOrLoadedFreePractice ?? "";
    if (copies.has(last)) state.lastSavedOrLoadedFreePractice = copies.get(last);
    else if (replaced.has(last)) state.isLastFreePracticeOutdated = true;
  },
});

const readRecord = (row: string) => JSON.parse(row) as { name?: string };

const getStaves = (row: string): string =>
  JSON.stringify(
    Object.entries(readRecord(row))
      .filter(([key]) => key.startsWith("staff_"))
      .sort(([one], [other]) => one.localeCompare(other)),
  );

/** Nothing for a record that is damaged, as for one that is missing. */
function writeRow(uid: string, row: UserContent | undefined): [key: string, value: unknown][] {
  if (!row) return [];
  try {
    return Object.entries(parseRecord(row.data)).map(([key, value]) => [`free_practice_${uid}_${key}`, value]);
  } catch {
    return [];
  }
}

function readMember(content: CloudSlot, key: string, member: string): unknown {
  if (member === "name") return readEscapedText(content, key);
  const value = content[key];
  return member === "loop" && typeof value !== "boolean" ? true : value;
}
