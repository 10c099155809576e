import type { AppDataState } from "./AppDataState";
import { AppId } from "../AppId";
import { CloudSyncStatus } from "../CloudSyncStatus";
import { TransientStore } from "./TransientStore";

/** The end of a sync calls every slot up to date, so what changed meanwhile waits here and is marked after it. */
const changedDuringSync: Readonly<Record<AppId, Set<number>>> = {
  [AppId.ZAV]: new Set(),
  [AppId.YOSK]: new Set(),
  [AppId.KIV]: new Set(),
};

/** Marks a slot in the state being built, so that a change and its mark are written together or not at all. */
export function slotShouldBeUpdated(app: AppId, slot: number, state: AppDataState): void {
  const slotState = state.cloudSyncState.slots[slot];
  if (TransientStore.getState()[app].cloudSyncStatus === CloudSyncStatus.SyncInProgress) {
    changedDuringSync[app].add(slot);
  } else if (slotState) {
    slotState.dataUID = "";
  }
}

export function takeSlotsChangedDuringSync(app: AppId): number[] {
  const slots = [...changedDuringSync[app]];
  changedDuringSync[app].clear();
  return slots;
}
