import type { AppDataState } from "./AppDataState";
import { AppId } from "../AppId";

/** The end of an upload calls its slots up to date, which those that have changed since it was built are not. */
const changedSinceBuild: Readonly<Record<AppId, Set<number>>> = {
  [AppId.ZAV]: new Set(),
  [AppId.YOSK]: new Set(),
  [AppId.KIV]: new Set(),
};

/** Marks a slot in the state being built, so that a change and its mark are written together or not at all. */
export function slotShouldBeUpdated(app: AppId, slot: number, state: AppDataState): void {
  const slotState = state.cloudSyncState.slots[slot];
  if (slotState) slotState.dataUID = "";
  changedSinceBuild[app].add(slot);
}

/** For the moment at which an upload is built. The set grows by every slot that is marked from then on. */
export function watchSlotChanges(app: AppId): ReadonlySet<number> {
  changedSinceBuild[app].clear();
  return changedSinceBuild[app];
}

let starter: ((app: AppId) => void) | undefined;

/** Drills know nothing of the account: whoever owns the syncs says here how one is started. */
export function setCloudSyncStarter(start: (app: AppId) => void): void {
  starter = start;
}

/** Has what is marked sent now, if that can be done, and not only when the user next moves. */
export function startCloudSync(app: AppId): void {
  starter?.(app);
}
