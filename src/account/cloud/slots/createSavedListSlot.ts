import type { AppId } from "../../../core/AppId";
import { displaySimpleSnack } from "../../../core/snacks";
import type { AppDataState } from "../../../core/stores/AppDataState";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { getString } from "../../../core/texts/getString";
import { readNumber, readText, type CloudSlot } from "../CloudSlot";
import { compareResets } from "./compareResets";
import { mergeInStore, takeSlotState, type SlotKind } from "./SlotKind";

/**
 * Things that the user has saved: listed in the app's store, each with a row in a table. A browser may empty its tables
 * and keep the stores, so a thing that is listed and has no row has been lost here. It has not been deleted.
 */
interface SavedList {
  readonly slot: number;
  /** Where a slot has the uids, as one text. */
  readonly uidsKey: string;
  readonly separator: string;
  readonly lastSaveKey: string;
  getUidsText(state: AppDataState): string;
  getLastSave(state: AppDataState): number;
  build(app: AppId, state: AppDataState, uids: readonly string[]): Promise<CloudSlot>;
  /** Reads the rows of a slot, by uid. One that was lost where the slot was built is not among them. */
  readRows(content: CloudSlot): ReadonlyMap<string, CloudSlot>;
  storeRow(app: AppId, uid: string, row: CloudSlot): Promise<unknown>;
  deleteRow(app: AppId, uid: string): Promise<void>;
  /** Makes the slot's list that of the state being built. */
  takeList(state: AppDataState, content: CloudSlot, uids: readonly string[]): void;
}

export function createSavedListSlot(list: SavedList): SlotKind {
  return {
    hasContent: (state) => list.getUidsText(state) !== "",
    build: (app, state) => build(list, app, state),
    hasLost: (content) => listLostUids(list, content).length > 0,
    merge: (app, cloud) => merge(list, app, cloud),
  };
}

const splitUids = ({ separator }: SavedList, text: string) => text.split(separator).filter(Boolean);
const listUids = (list: SavedList, content: CloudSlot) => splitUids(list, readText(content, list.uidsKey));
const getLastSave = (list: SavedList, content: CloudSlot) => readNumber(content, list.lastSaveKey) ?? 0;

function listLostUids(list: SavedList, content: CloudSlot): string[] {
  const rows = list.readRows(content);
  return listUids(list, content).filter((uid) => !rows.has(uid));
}

const build = (list: SavedList, app: AppId, state: AppDataState) =>
  list.build(app, state, splitUids(list, list.getUidsText(state)));

/** The list that was saved last replaces the other one whole. Only what it has lost is taken from the other. */
async function merge(list: SavedList, app: AppId, cloud: CloudSlot): Promise<void> {
  const store = getAppDataStore(app);
  const judge = (state: AppDataState) => {
    const slotState = state.cloudSyncState.slots[list.slot];
    const { resetBy, marker } = compareResets(slotState?.lastResetUID ?? "", cloud, "lastResetUID", !slotState);
    // At equal times one side has to give way, or each would keep its own for ever.
    return { marker, cloudWins: resetBy ? resetBy === "cloud" : getLastSave(list, cloud) >= list.getLastSave(state) };
  };

  const before = store.getState();
  const own = await build(list, app, before);
  const cloudHasWon = judge(before).cloudWins;
  const { merged, isShortened } = cloudHasWon ? restoreLost(list, cloud, own) : restoreLost(list, own, cloud);
  const uids = listUids(list, merged);
  // The rows come first: a list without its rows, left by a crash or a full disk, would go to the other devices.
  const rows = list.readRows(merged);
  if (merged !== own) await Promise.all(uids.map((uid) => list.storeRow(app, uid, rows.get(uid)!)));

  let isTaken = false;
  mergeInStore(app, (state) => {
    // Once more, since the user may have saved or reset something meanwhile.
    const { marker, cloudWins } = judge(state);
    const hasStillWon = cloudHasWon ? cloudWins : list.getLastSave(state) === list.getLastSave(before);
    isTaken = merged !== own && hasStillWon;
    if (isTaken) list.takeList(state, merged, uids);
    const slotState = takeSlotState(state, list.slot);
    slotState.lastResetUID = marker;
    slotState.dataUID = isTaken && merged === cloud ? readText(cloud, "dataUID") : "";
  });
  if (isTaken && isShortened) displaySimpleSnack(getString("snack_saved_content_lost", "dialogs"));

  const listed = new Set(splitUids(list, list.getUidsText(store.getState())));
  const unlisted = listUids(list, own).filter((uid) => !listed.has(uid));
  // Nothing names them any more, so what stays behind is never seen.
  await Promise.allSettled(unlisted.map((uid) => list.deleteRow(app, uid)));
}

/** A slot with what it has lost and `other` still has. What both have lost leaves the list. */
function restoreLost(list: SavedList, content: CloudSlot, other: CloudSlot) {
  const lost = listLostUids(list, content);
  // The slot itself, by which the caller sees that it is complete.
  if (lost.length === 0) return { merged: content, isShortened: false };
  const rows = list.readRows(other);
  const restored: CloudSlot = Object.assign({ ...content }, ...lost.map((uid) => rows.get(uid)));
  const lostForGood = listLostUids(list, restored);
  if (lostForGood.length === 0) return { merged: restored, isShortened: false };
  const uids = listUids(list, content).filter((uid) => !lostForGood.includes(uid));
  // A moment older, so that it gives way to the same list on a device that has lost nothing.
  const lastSave = getLastSave(list, content) - 1;
  return {
    merged: { ...restored, [list.uidsKey]: uids.join(list.separator), [list.lastSaveKey]: String(lastSave) },
    isShortened: true,
  };
}
