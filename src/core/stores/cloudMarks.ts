import { produce } from "immer";
import type { AppDataState } from "./AppDataState";
import type { AppId } from "../AppId";
import { SlotNumber } from "./SlotNumber";

/** What each slot sends of the state. Only the number of correct answers is missing: it is marked when a sync begins. */
const sentParts: Readonly<Record<SlotNumber, (state: AppDataState) => readonly unknown[]>> = {
  [SlotNumber.Whereabouts]: ({ lastDrill, lastCustomProgramDrill, displayOnceItems, cloudSyncState }) => [
    lastDrill,
    lastCustomProgramDrill,
    displayOnceItems,
    cloudSyncState.lastResetDisplayOnceItems,
  ],
  [SlotNumber.Progress]: ({ classicModeState, easyModeState, arcadeModeState, achievementsState, drillTypesUsed }) => [
    classicModeState.drills,
    classicModeState.chapters,
    easyModeState.drills,
    easyModeState.chapters,
    arcadeModeState.drills,
    achievementsState,
    drillTypesUsed,
  ],
  // What is in a list lies in a table. Whoever changes that also changes the time of the last save.
  [SlotNumber.QuickDrills]: (state) => [state.customDrills, state.customDrills_lastSave, state.customDrills_changes],
  [SlotNumber.FreePractice]: (state) => [
    state.savedFreePracticeUids,
    state.freePracticeConfigurationsLastSave,
    state.freePracticeConfigurationsChanges,
  ],
};

const slots = Object.keys(sentParts).map(Number) as SlotNumber[];

/** Whether a slot has something else to send than before. States share what has not changed between them. */
export function hasSlotChanged(slot: SlotNumber, before: AppDataState, after: AppDataState): boolean {
  const [old, now] = [before, after].map((state) => {
    const { lastResetUID = "", lastProgressionResetUID = "" } = state.cloudSyncState.slots[slot] ?? {};
    return [...sentParts[slot](state), lastResetUID, lastProgressionResetUID];
  });
  return now!.some((part, index) => part !== old![index]);
}

/** Marks a slot as dirty in the state being built. One that was never synced has no mark, and is sent anyway. */
export function slotShouldBeUpdated(slot: SlotNumber, state: AppDataState): void {
  const slotState = state.cloudSyncState.slots[slot];
  if (slotState) slotState.dataUID = "";
}

/** Marks the slots that a change has given something to send. Both are stored together or not at all. */
export function markChangedSlots(before: AppDataState, after: AppDataState): AppDataState {
  const changed = slots.filter((slot) => hasSlotChanged(slot, before, after));
  // Most changes are of nothing that is sent, and some come at every move of a slider.
  if (changed.length === 0) return after;
  return produce(after, (state) => {
    for (const slot of changed) slotShouldBeUpdated(slot, state);
  });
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
