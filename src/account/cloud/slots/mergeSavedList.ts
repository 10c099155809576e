import type { AppId } from "../../../core/AppId";
import type { AppDataState } from "../../../core/stores/AppDataState";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { readNumber, readText, type CloudSlot } from "../CloudSlot";
import { compareResets } from "./compareResets";
import { mergeInStore, takeSlotState } from "./SlotKind";

/** Things that the user has saved: listed in the app's store, each with a row in a table. */
export interface SavedList {
  readonly slot: number;
  readonly lastSaveKey: string;
  getUids(state: AppDataState): readonly string[];
  getLastSave(state: AppDataState): number;
  /** Writes the rows of the cloud's list. */
  storeRows(app: AppId, cloud: CloudSlot): Promise<unknown>;
  deleteRow(app: AppId, uid: string): Promise<void>;
  /** Makes the cloud's list that of the state being built. */
  takeList(state: AppDataState, cloud: CloudSlot, lastSave: number): void;
}

/** The list that was saved last replaces the other one whole. */
export async function mergeSavedList(list: SavedList, app: AppId, cloud: CloudSlot): Promise<void> {
  const store = getAppDataStore(app);
  const lastSave = readNumber(cloud, list.lastSaveKey) ?? 1;
  const judge = (state: AppDataState) => {
    const slotState = state.cloudSyncState.slots[list.slot];
    const { resetBy, marker } = compareResets(slotState?.lastResetUID ?? "", cloud, "lastResetUID", !slotState);
    // At equal times one side has to give way, or each would keep its own for ever.
    return { marker, cloudWins: resetBy ? resetBy === "cloud" : lastSave >= list.getLastSave(state) };
  };

  // The rows come first: a list without its rows, left by a crash or a full disk, would go to the other devices.
  const hasRows = judge(store.getState()).cloudWins;
  if (hasRows) await list.storeRows(app, cloud);

  const uidsBefore = list.getUids(store.getState());
  mergeInStore(app, (state) => {
    // Once more, since the user may have saved or reset something meanwhile.
    const { marker, cloudWins } = judge(state);
    const isTaken = hasRows && cloudWins;
    if (isTaken) list.takeList(state, cloud, lastSave);
    const slotState = takeSlotState(state, list.slot);
    slotState.lastResetUID = marker;
    slotState.dataUID = isTaken ? readText(cloud, "dataUID") : "";
  });

  const uids = new Set(list.getUids(store.getState()));
  // The list no longer names them, so what stays behind is never seen.
  await Promise.allSettled(uidsBefore.filter((uid) => !uids.has(uid)).map((uid) => list.deleteRow(app, uid)));
}
