import type { AppId } from "../../../core/AppId";
import type { AppDataState } from "../../../core/stores/AppDataState";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { createCloudSlotState, type CloudSlotState } from "../../../core/stores/CloudSyncState";
import type { CloudSlot } from "../CloudSlot";

/** The content of one of the numbered slots, and the way in which two versions of it become one. */
export interface SlotKind {
  /** Whether there is anything in it that the user would miss. */
  hasContent(state: AppDataState): boolean;
  /** Its own keys, without those that every slot has. A key whose value is undefined is not sent. */
  build(app: AppId, state: AppDataState): CloudSlot | Promise<CloudSlot>;
  /** Whether a content names something that was lost where it was built. A merge puts that right. */
  hasLost?(content: CloudSlot): boolean;
  /**
   * For a content that differs from this device's, and an empty one when the cloud has no such slot. Leaves the slot with
   * the cloud's `dataUID`, or with none when it must be uploaded.
   */
  merge(app: AppId, cloud: CloudSlot): void | Promise<void>;
  /** Hears, in the state being built, that the cloud now has this content. */
  onUploaded?(app: AppId, state: AppDataState, content: CloudSlot): void;
}

/** Runs a merge on the state being built, so that no other change comes between its steps. */
export function mergeInStore(app: AppId, change: (state: AppDataState) => void): void {
  getAppDataStore(app).dispatch({ type: "MergeCloudDataWithLocalData", change });
}

/** Creates it in the state being built when the slot has none. */
export function takeSlotState(state: AppDataState, slot: number): CloudSlotState {
  return (state.cloudSyncState.slots[slot] ??= createCloudSlotState());
}
