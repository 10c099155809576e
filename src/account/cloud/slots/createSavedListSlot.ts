import { getCRC } from "../../../../protocol/checksum";
import type { AppId } from "../../../core/AppId";
import { displaySimpleSnack } from "../../../core/snacks";
import type { AppDataState } from "../../../core/stores/AppDataState";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import type { CloudSlotState } from "../../../core/stores/CloudSyncState";
import type { ListChanges } from "../../../core/stores/ListChanges";
import { getString } from "../../../core/texts/getString";
import { getUID } from "../../../core/utils/uids";
import { changeUserContent } from "../../../drills/custom/UserContentDatabase";
import { readNumber, readText, type CloudSlot } from "../CloudSlot";
import { compareResets } from "./compareResets";
import { getChecksums, type SavedList } from "./DatedList";
import { mergeSavedLists, type TwoVersions } from "./mergeSavedLists";
import { readListChanges } from "./readListChanges";
import { mergeInStore, takeSlotState, type SlotKind } from "./SlotKind";

/** A merged list on its way into the store. */
export interface MergedList {
  readonly rows: ReadonlyMap<string, string>;
  readonly lastSave: number;
  readonly changes: ListChanges;
  /** Things that another device has made or changed. */
  readonly replaced: ReadonlySet<string>;
  /** The uids of the copies in which this device's versions of other things go on. */
  readonly copies: ReadonlyMap<string, string>;
}

/**
 * Where one kind of saved things is kept: listed in the app's store, each with a row in a table. A browser may empty its
 * tables and keep the stores, so a thing that is listed and has no row has been lost here. It has not been deleted.
 */
interface ListFormat {
  readonly slot: number;
  /** Where a slot has the uids, as one text. */
  readonly uidsKey: string;
  readonly separator: string;
  readonly lastSaveKey: string;
  /** Where a slot has the changes, as JSON. Earlier versions of the suite pass over it. */
  readonly changesKey: string;
  getUidsText(state: AppDataState): string;
  getLastSave(state: AppDataState): number;
  getChanges(state: AppDataState): ListChanges | undefined;
  build(app: AppId, state: AppDataState, uids: readonly string[]): Promise<CloudSlot>;
  /** Reads the rows of a slot by uid, as they are stored here. One that was lost where the slot was built is not there. */
  readRows(content: CloudSlot): ReadonlyMap<string, string>;
  /** Makes one row of two, or returns nothing when both must be kept. */
  join(app: AppId, versions: TwoVersions): string | undefined;
  /** Tells a row that is kept beside `other` from it, and has a sentence for the user. */
  createCopy?(row: string, others: Iterable<string>): { row: string; message: string };
  storeRow(app: AppId, uid: string, row: string): Promise<unknown>;
  deleteRow(app: AppId, uid: string): Promise<void>;
  /** Makes it the list of the state being built. */
  takeList(state: AppDataState, list: MergedList): void;
}

export function createSavedListSlot(format: ListFormat): SlotKind {
  return {
    hasContent: (state) => format.getUidsText(state) !== "",
    build: (app, state) => build(format, app, state),
    hasLost: (content) => [...readList(format, content).rows.values()].includes(undefined),
    merge: (app, cloud) => changeUserContent(() => merge(format, app, cloud)),
    onUploaded: (_, state, content) => noteCloud(takeSlotState(state, format.slot), readList(format, content)),
  };
}

const splitUids = ({ separator }: ListFormat, text: string) => text.split(separator).filter(Boolean);

async function build(format: ListFormat, app: AppId, state: AppDataState): Promise<CloudSlot> {
  const changes = format.getChanges(state);
  const content = await format.build(app, state, splitUids(format, format.getUidsText(state)));
  return { ...content, [format.changesKey]: changes && JSON.stringify(changes) };
}

function readList(format: ListFormat, content: CloudSlot): SavedList {
  const rows = format.readRows(content);
  const uids = splitUids(format, readText(content, format.uidsKey));
  const lastSave = readNumber(content, format.lastSaveKey) ?? 0;
  return {
    rows: new Map(uids.map((uid) => [uid, rows.get(uid)])),
    lastSave,
    changes: readListChanges(readText(content, format.changesKey), lastSave),
  };
}

function noteCloud(slotState: CloudSlotState, list: SavedList): void {
  slotState.listInCloud = { rows: getChecksums(list), lastSave: list.lastSave };
  delete slotState.sentRows;
}

async function merge(format: ListFormat, app: AppId, content: CloudSlot): Promise<void> {
  const store = getAppDataStore(app);
  const before = store.getState();
  const slotState = before.cloudSyncState.slots[format.slot];
  const own = readList(format, await build(format, app, before));
  const cloud = readList(format, content);
  const { resetBy, marker } = compareResets(slotState?.lastResetUID ?? "", content, "lastResetUID", !slotState);
  const join = (versions: TwoVersions) => format.join(app, versions);
  const merged = mergeSavedLists({ own, cloud, slotState, resetBy, join, keepsAll: format.createCopy !== undefined });
  const messages: string[] = [];
  const copies = new Map<string, string>();
  for (const [uid, row] of merged.displaced) {
    const copy = format.createCopy!(row, merged.rows.values());
    let copyUid = getUID();
    while (merged.rows.has(copyUid)) copyUid = getUID();
    merged.rows.set(copyUid, copy.row);
    copies.set(uid, copyUid);
    messages.push(copy.message);
  }
  // The rows come first: a list without its rows, left by a crash or a full disk, would go to the other devices.
  const newRows = [...merged.rows].filter(([uid, row]) => row !== own.rows.get(uid));
  await Promise.all(newRows.map(([uid, row]) => format.storeRow(app, uid, row)));

  // What was lost here comes back as it was known.
  const isNews = ([uid, row]: [string, string]) => slotState?.listInCloud?.rows[uid] !== getCRC(row);
  const replaced = new Set(newRows.filter(isNews).map(([uid]) => uid));

  const now = store.getState();
  // The user may have moved or reset something meanwhile.
  if (format.getLastSave(now) !== own.lastSave || now.cloudSyncState.slots[format.slot] !== slotState) {
    return merge(format, app, content);
  }
  mergeInStore(app, (state) => {
    format.takeList(state, { ...merged, replaced, copies });
    const next = takeSlotState(state, format.slot);
    noteCloud(next, cloud);
    next.lastResetUID = marker;
    next.dataUID = merged.isAsInCloud && resetBy !== "device" ? readText(content, "dataUID") : "";
    if (!merged.isAsInCloud) next.sentRows = getChecksums(merged);
  });
  for (const message of messages) displaySimpleSnack(message);
  if (merged.hasLostForGood) displaySimpleSnack(getString("snack_saved_content_lost", "dialogs"));

  const unlisted = [...own.rows.keys()].filter((uid) => !merged.rows.has(uid));
  // Nothing names them any more, so what stays behind is never seen.
  await Promise.allSettled(unlisted.map((uid) => format.deleteRow(app, uid)));
}
