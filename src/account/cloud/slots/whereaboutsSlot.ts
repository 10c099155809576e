import type { AppDataState } from "../../../core/stores/AppDataState";
import { SlotNumber } from "../../../core/stores/SlotNumber";
import { readNumber, readText, type CloudSlot } from "../CloudSlot";
import { compareResets } from "./compareResets";
import { mergeInStore, takeSlotState, type SlotKind } from "./SlotKind";

const slot = SlotNumber.Whereabouts;
const flagsResetKey = "lastReset_DisplayOnceItems";

/** The slot for the places where the user has been: the last drill, and the tutorials and hints that were shown. */
export const whereaboutsSlot: SlotKind = {
  hasContent: (state) =>
    hasLastDrill(state) ||
    Object.keys(state.displayOnceItems).length > 0 ||
    state.cloudSyncState.lastResetDisplayOnceItems !== "",

  build: (_, { lastDrill, lastCustomProgramDrill, displayOnceItems, cloudSyncState }) => ({
    lastDrill: lastDrill || undefined,
    lastCustomProgramDrill: lastCustomProgramDrill || undefined,
    lastResetUID: cloudSyncState.slots[slot]?.lastResetUID || undefined,
    ...Object.fromEntries(Object.entries(displayOnceItems).filter(([, steps]) => steps > 0)),
    [flagsResetKey]: cloudSyncState.lastResetDisplayOnceItems || undefined,
  }),

  merge: (app, cloud) =>
    mergeInStore(app, (state) => {
      const isNew = !state.cloudSyncState.slots[slot];
      mergeFlags(state, cloud, isNew);
      mergeLastDrill(state, cloud, isNew);
      takeSlotState(state, slot).dataUID = "";
    }),
};

function hasLastDrill({ lastDrill, lastCustomProgramDrill }: AppDataState): boolean {
  return lastDrill > 0 || lastCustomProgramDrill !== "";
}

function mergeFlags(state: AppDataState, cloud: CloudSlot, isNew: boolean): void {
  const { resetBy, marker } = compareResets(
    state.cloudSyncState.lastResetDisplayOnceItems,
    cloud,
    flagsResetKey,
    isNew,
  );
  state.cloudSyncState.lastResetDisplayOnceItems = marker;
  if (resetBy === "device") return;
  if (resetBy === "cloud") state.displayOnceItems = {};
  for (const key of Object.keys(cloud).filter((key) => key.startsWith("display_once_"))) {
    // Every upload follows a merge, so steps that the cloud could lower would never get there.
    const steps = readNumber(cloud, key) ?? 0;
    if (steps > (state.displayOnceItems[key] ?? 0)) state.displayOnceItems[key] = steps;
  }
}

function mergeLastDrill(state: AppDataState, cloud: CloudSlot, isNew: boolean): void {
  const slotState = takeSlotState(state, slot);
  const { resetBy, marker } = compareResets(slotState.lastResetUID, cloud, "lastResetUID", isNew);
  slotState.lastResetUID = marker;
  if (resetBy === "device") return;

  const theirs = {
    lastDrill: readNumber(cloud, "lastDrill") ?? 0,
    lastCustomProgramDrill: readText(cloud, "lastCustomProgramDrill"),
  };
  const cloudHasOne = theirs.lastDrill > 0 || theirs.lastCustomProgramDrill !== "";
  const isCloudNewer = slotState.dataUID !== "" && (readNumber(cloud, "dataUID") ?? 0) > Number(slotState.dataUID);
  if (resetBy === "cloud" || (cloudHasOne && (isCloudNewer || !hasLastDrill(state)))) Object.assign(state, theirs);
}
