import type { AppId } from "../../../core/AppId";
import { displaySimpleSnack } from "../../../core/snacks";
import type { AppDataState } from "../../../core/stores/AppDataState";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import type { CloudSlotState } from "../../../core/stores/CloudSyncState";
import { getString } from "../../../core/texts/getString";
import { readNumber, readText, type CloudSlot } from "../CloudSlot";
import { compareResets } from "./compareResets";
import { getChecksums, mergeSavedLists, type SavedList } from "./mergeSavedLists";
import { mergeInStore, takeSlotState, type SlotKind } from "./SlotKind";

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
  getUidsText(state: AppDataState): string;
  getLastSave(state: AppDataState): number;
  build(app: AppId, state: AppDataState, uids: readonly string[]): Promise<CloudSlot>;
  /** Reads the rows of a slot by uid, as they are stored here. One that was lost where the slot was built is not there. */
  readRows(content: CloudSlot): ReadonlyMap<string, string>;
  storeRow(app: AppId, uid: string, row: string): Promise<unknown>;
  deleteRow(app: AppId, uid: string): Promise<void>;
  /** Makes these rows the list of the state being built. */
  takeList(state: AppDataState, rows: ReadonlyMap<string, string>, lastSave: number): void;
}

export function createSavedListSlot(format: ListFormat): SlotKind {
  return {
    hasContent: (state) => format.getUidsText(state) !== "",
    build: (app, state) => build(format, app, state),
    hasLost: (content) => [...readList(format, content).rows.values()].includes(undefined),
    merge: (app, cloud) => merge(format, app, cloud),
    onUploaded: (state, content) => noteCloud(takeSlotState(state, format.slot), readList(format, content)),
  };
}

const splitUids = ({ separator }: ListFormat, text: string) => text.split(separator).filter(Boolean);

const build = (format: ListFormat, app: AppId, state: AppDataState) =>
  format.build(app, state, splitUids(format, format.getUidsText(state)));

function readList(format: ListFormat, content: CloudSlot): SavedList {
  const rows = format.readRows(content);
  const uids = splitUids(format, readText(content, format.uidsKey));
  return {
    rows: new Map(uids.map((uid) => [uid, rows.get(uid)])),
    lastSave: readNumber(content, format.lastSaveKey) ?? 0,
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
  const merged = mergeSavedLists({ own, cloud, slotState, resetBy });
  // The rows come first: a list without its rows, left by a crash or a full disk, would go to the other devices.
  const newRows = [...merged.rows].filter(([uid, row]) => row !== own.rows.get(uid));
  await Promise.all(newRows.map(([uid, row]) => format.storeRow(app, uid, row)));

  const now = store.getState();
  // The user may have saved or reset something meanwhile.
  if (format.getLastSave(now) !== own.lastSave || now.cloudSyncState.slots[format.slot] !== slotState) {
    return merge(format, app, content);
  }
  mergeInStore(app, (state) => {
    format.takeList(state, merged.rows, merged.lastSave);
    const next = takeSlotState(state, format.slot);
    noteCloud(next, cloud);
    next.lastResetUID = marker;
    next.dataUID = merged.isAsInCloud && resetBy !== "device" ? readText(content, "dataUID") : "";
    if (!merged.isAsInCloud) next.sentRows = getChecksums(merged);
  });
  if (merged.hasLostForGood) displaySimpleSnack(getString("snack_saved_content_lost", "dialogs"));

  const unlisted = [...own.rows.keys()].filter((uid) => !merged.rows.has(uid));
  // Nothing names them any more, so what stays behind is never seen.
  await Promise.allSettled(unlisted.map((uid) => format.deleteRow(app, uid)));
}
