import type { AppId } from "../../core/AppId";
import type { AppDataState } from "../../core/stores/AppDataState";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { DataStore } from "../../core/stores/DataStore";
import { SlotNumber } from "../../core/stores/SlotNumber";
import { sleep } from "../../core/utils/time";
import { getUID } from "../../core/utils/uids";
import type { CloudData } from "./APICloudSyncProvider";
import { readNumber, readText, type CloudSlot } from "./CloudSlot";
import { getSlotKinds } from "./slots/getSlotKinds";
import { mergeInStore, takeSlotState } from "./slots/SlotKind";

// All the slots of an app together, as this device holds them.

/** Whether a slot is marked, or has never been synced. */
export function hasSlotToUpload(app: AppId): boolean {
  const { slots } = getAppDataStore(app).getState().cloudSyncState;
  return getSlotKinds(app).some((_, slot) => !slots[slot]?.dataUID);
}

/** Whether the user has done anything here that the cloud is not known to have. */
export function hasUnsentChanges(app: AppId): boolean {
  const state = getAppDataStore(app).getState();
  const { slots } = state.cloudSyncState;
  const isUnsent = getSlotKinds(app).map((kind, slot) => (slots[slot] ? !slots[slot].dataUID : kind.hasContent(state)));
  return hasNewAnswers(state) || isUnsent.includes(true);
}

/** Answers leave no mark when they are given: that could keep a sync going round for as long as a drill lasts. */
export function markNewAnswers(app: AppId): void {
  const store = getAppDataStore(app);
  if (hasNewAnswers(store.getState()))
    store.dispatch({ type: "RemoveCloudSyncSlotDataUID", payload: { app, slot: SlotNumber.Progress } });
}

function hasNewAnswers(state: AppDataState): boolean {
  return state.questionsAnsweredCorrectly !== state.questionsAnsweredCorrectly_synced;
}

/** Every slot, in order, from the state of this moment. A changed slot gets a new uid at every call. */
export function getLocalData(app: AppId): Promise<CloudSlot[]> {
  const state = getAppDataStore(app).getState();
  return Promise.all(
    getSlotKinds(app).map(async (kind, slot) => ({
      version: DataStore.getState().appVersion,
      platform: "web",
      dataUID: state.cloudSyncState.slots[slot]?.dataUID || getUID(),
      ...(await kind.build(app, state)),
    })),
  );
}

/**
 * Leaves those slots marked that the cloud has to get afterwards. One that the cloud lacks loses its uid in any case:
 * under that it would count as known to the server, and be sent without its content.
 */
export async function mergeCloudDataWithLocalData(app: AppId, cloudData: CloudData): Promise<void> {
  for (const [slot, kind] of getSlotKinds(app).entries()) {
    const cloud = cloudData.get(slot);
    const dataUID = getAppDataStore(app).getState().cloudSyncState.slots[slot]?.dataUID;
    if (dataUID && dataUID === (cloud && readText(cloud, "dataUID"))) continue;
    if (cloud) await kind.merge(app, cloud);
    else mergeInStore(app, (state) => void (takeSlotState(state, slot).dataUID = ""));
    // A drill may be playing, and its sound is mixed on this same thread.
    await sleep(0);
  }
}

/** Records an upload that the server has accepted. The slots that have `changedSince` it was built stay marked. */
export function onCloudUpdatedWith(
  app: AppId,
  uploaded: readonly CloudSlot[],
  changedSince: ReadonlySet<number>,
): void {
  getAppDataStore(app).dispatch({
    type: "OnCloudUpdatedWith",
    change(state) {
      for (const [slot, content] of uploaded.entries()) {
        if (!changedSince.has(slot)) takeSlotState(state, slot).dataUID = readText(content, "dataUID");
        state.questionsAnsweredCorrectly_synced =
          readNumber(content, "questions_answered_correctly") ?? state.questionsAnsweredCorrectly_synced;
      }
    },
  });
}
