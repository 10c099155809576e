import type { AppId } from "../../core/AppId";
import type { AppDataState } from "../../core/stores/AppDataState";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { hasSlotChanged } from "../../core/stores/cloudMarks";
import { DataStore } from "../../core/stores/DataStore";
import { SlotNumber } from "../../core/stores/SlotNumber";
import { sleep } from "../../core/utils/time";
import { getUID } from "../../core/utils/uids";
import type { CloudData } from "./APICloudSyncProvider";
import { readNumber, readText, type CloudSlot } from "./CloudSlot";
import { getSlotKinds } from "./slots/getSlotKinds";
import { takeSlotState } from "./slots/SlotKind";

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
    store.dispatch({ type: "RemoveCloudSyncSlotDataUID", payload: { slot: SlotNumber.Progress } });
}

function hasNewAnswers(state: AppDataState): boolean {
  return state.questionsAnsweredCorrectly !== state.questionsAnsweredCorrectly_synced;
}

/**
 * Every slot, in order, as the state has it. A changed slot gets a new uid at every call. Fails when something has been
 * lost since the last merge: the other devices would take it for deleted.
 */
export function getLocalData(app: AppId, state: AppDataState): Promise<CloudSlot[]> {
  return Promise.all(
    getSlotKinds(app).map(async (kind, slot) => {
      const content = await kind.build(app, state);
      if (kind.hasLost?.(content)) throw new Error(`Slot ${slot} of ${app} lists what is not there`);
      return {
        version: DataStore.getState().appVersion,
        platform: "web",
        dataUID: state.cloudSyncState.slots[slot]?.dataUID || getUID(),
        ...content,
      };
    }),
  );
}

/**
 * Leaves those slots marked that the cloud has to get afterwards. One that the cloud lacks meets an empty one, and so
 * loses its uid: under that it would count as known to the server, and be sent without its content.
 */
export async function mergeCloudDataWithLocalData(app: AppId, cloudData: CloudData): Promise<void> {
  for (const [slot, kind] of getSlotKinds(app).entries()) {
    const cloud = cloudData.get(slot) ?? {};
    if (await isMerged(app, slot, cloud)) continue;
    await kind.merge(app, cloud);
    // A drill may be playing, and its sound is mixed on this same thread.
    await sleep(0);
  }
}

/** Whether this device has taken in that content, and still has all of it. */
async function isMerged(app: AppId, slot: number, cloud: CloudSlot): Promise<boolean> {
  const kind = getSlotKinds(app)[slot]!;
  const state = getAppDataStore(app).getState();
  const dataUID = state.cloudSyncState.slots[slot]?.dataUID;
  if (!dataUID || dataUID !== readText(cloud, "dataUID")) return false;
  return !kind.hasLost?.(await kind.build(app, state));
}

/** Records an upload that the server has accepted. Slots that have changed since the state it was built from stay marked. */
export function onCloudUpdatedWith(app: AppId, uploaded: readonly CloudSlot[], builtFrom: AppDataState): void {
  const kinds = getSlotKinds(app);
  const store = getAppDataStore(app);
  const now = store.getState();
  store.dispatch({
    type: "OnCloudUpdatedWith",
    change(state) {
      for (const [slot, content] of uploaded.entries()) {
        if (!hasSlotChanged(slot, builtFrom, now)) takeSlotState(state, slot).dataUID = readText(content, "dataUID");
        kinds[slot]!.onUploaded?.(app, state, content);
        state.questionsAnsweredCorrectly_synced =
          readNumber(content, "questions_answered_correctly") ?? state.questionsAnsweredCorrectly_synced;
      }
    },
  });
}
