import { getCRC } from "../../../protocol/checksum";
import { AppId } from "../../core/AppId";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { SlotNumber } from "../../core/stores/SlotNumber";
import { decodeBase64, encodeBase64 } from "../../core/utils/base64";
import { createQueue } from "../../core/utils/createQueue";
import { CustomDrill } from "./CustomDrill";
import { getUserContentDatabase, type UserContent } from "./UserContentDatabase";

// The stored strings of the quick custom drills. Everything here happens in the order of the calls, so a read sees every
// write that was asked for before it, also one that nobody waits for. Everything fails when the database does.

const inTurn = createQueue();

const getTable = () => getUserContentDatabase().quickCustomDrillTable;

const getId = (app: AppId, uid: string) => `${app}-${uid}`;

const getRows = (app: AppId) => getTable().where("id").startsWith(getId(app, ""));

/** Empty where nothing readable is stored under a uid. */
export async function getQuickCustomDrillStrings(app: AppId, uids: readonly string[]): Promise<string[]> {
  // All rows of the app in one request: hundreds of requests would take longer than to draw the list.
  const rows = await inTurn(() => getRows(app).toArray());
  const rowsById = new Map(rows.map((row) => [row.id, row]));
  return uids.map((uid) => readRow(app, uid, rowsById.get(getId(app, uid))));
}

export async function getQuickCustomDrillString(app: AppId, uid: string): Promise<string> {
  return readRow(app, uid, await inTurn(() => getTable().get(getId(app, uid))));
}

/**
 * Empty for a row that is missing or damaged. A text that the cloud has too is not damaged, even when it describes no
 * drill: a later version of the suite may have made it.
 */
function readRow(app: AppId, uid: string, row: UserContent | undefined): string {
  const slotState = getAppDataStore(app).getState().cloudSyncState.slots[SlotNumber.QuickDrills];
  try {
    const text = decodeBase64(row?.data ?? "");
    if (slotState?.listInCloud?.rows[uid] === getCRC(text)) return text;
    const drill = new CustomDrill(app, text);
    // Most of a rhythm drill is in its configuration, which is otherwise read only when it is needed.
    if (app === AppId.KIV) drill.getDrillConfig();
    return text;
  } catch {
    return "";
  }
}

export async function storeQuickCustomDrillString(app: AppId, uid: string, text: string): Promise<void> {
  await inTurn(() => getTable().put({ id: getId(app, uid), data: encodeBase64(text) }));
}

export function deleteQuickCustomDrillString(app: AppId, uid: string): Promise<void> {
  return inTurn(() => getTable().delete(getId(app, uid)));
}

/** Leaves the strings of these drills. */
export async function deleteOtherQuickCustomDrillStrings(app: AppId, uids: readonly string[]): Promise<void> {
  const ids = new Set(uids.map((uid) => getId(app, uid)));
  await inTurn(() =>
    getRows(app)
      .filter(({ id }) => !ids.has(id))
      .delete(),
  );
}
