import { produce } from "immer";
import { createInitialAppData, type AppDataState } from "./AppDataState";
import type { AppId } from "../AppId";
import { markChangedSlots, slotShouldBeUpdated } from "./cloudMarks";
import {
  CloudSlotResetType,
  type CloudSlotState,
  type CloudSyncState,
  createCloudSlotState,
  createResetUID,
} from "./CloudSyncState";
import { CloudSyncStatus } from "../CloudSyncStatus";
import type { CustomProgramFormValues } from "./CustomProgramFormValues";
import { DisplayOnceItems } from "./DisplayOnceItems";
import type { FreePracticeConfig } from "./FreePracticeConfig";
import { getUploadFlagOwner, type ScoresToUpload } from "./leaderboardMarks";
import { type ChangedParts, createListChanges, noteChangedParts, noteNewList } from "./ListChanges";
import {
  createArcadeModeState,
  createChapterState,
  createClassicModeState,
  createEasyModeState,
  type ChapterState,
} from "./modeStates";
import type { PolyrhythmsConfig } from "./PolyrhythmsConfig";
import { listScoreResets } from "./ScoreReset";
import { SlotNumber } from "./SlotNumber";
import type { UserScoreEvent } from "./UserScoreEvent";
import { laterThan } from "../utils/laterThan";

export type AppDataAction =
  | ActionWithRule
  | { type: "SetLastDrill"; payload: { value: number } }
  | { type: "SetLastCustomProgramDrill"; payload: { value: string } }
  | { type: "RemoveCloudSyncSlotDataUID"; payload: { slot: number } }
  | { type: "SetCloudSyncSlotShouldBeReset"; payload: { slot: number; value: CloudSlotResetType } }
  | { type: "SetLastCloudSyncStatus"; payload: { status: CloudSyncStatus } }
  | { type: "SetScoresShouldBeUploaded"; payload: ScoresToUpload & { value: boolean } }
  | { type: "SetAsDisplayed"; payload: { id: string; displayed?: boolean; numberOfSteps?: number } }
  | { type: "ResetAllDisplayedItems" | "ResetTutorials"; payload: { app: AppId } }
  | { type: "Reset"; payload: { deleteProgression: boolean } }
  | { type: "ClearAllData" }
  | { type: "SetCustomDrills"; payload: NewCustomDrills }
  | { type: "SetLastCustomDrillType"; payload: { type: number } }
  | { type: "SetLastCustomDrillString"; payload: { type: number; string: string } }
  | { type: "ResetCustomDrills" }
  | { type: "SetCustomPrograms"; payload: { string: string } }
  | { type: "SetApiHelperLastSyncCustomPrograms"; payload: { string: string } }
  | { type: "SetCustomProgramFormValues"; payload: { values: CustomProgramFormValues } }
  | { type: "SetUserScoreEventsToUpload"; payload: { data?: readonly UserScoreEvent[] } }
  | { type: "SetOverriddenTempo"; payload: { drillKey: string; tempo: number } }
  | { type: "ClearOverriddenTempo"; payload: { drillKey: string } }
  | { type: "SetReadingDrillsSilentMode"; payload: { value: boolean } }
  | { type: "SetPolyrhythmsConfig"; payload: { config: PolyrhythmsConfig } }
  | { type: "SetFreePracticeConfig"; payload: { config: FreePracticeConfig } }
  | {
      type: "SetSavedFreePracticeUids";
      payload: { uids: string; names: Record<string, string>; changed?: ChangedParts };
    }
  | { type: "SetLastSavedOrLoadedFreePractice"; payload: { uid?: string; isOutdated: boolean } };

interface NewCustomDrills {
  /** Their uids. */
  string: string;
  changed?: ChangedParts;
}

/** A change that follows rules of a later folder brings them along; the store runs them on the state being built. */
interface ActionWithRule {
  type: "SetDrillStats" | "UpdateAchievementsData" | "MergeCloudDataWithLocalData" | "OnCloudUpdatedWith";
  payload?: undefined;
  change: (state: AppDataState) => void;
}

export function appDataReducer(state: AppDataState, action: AppDataAction, nowMs: number): AppDataState {
  if (action.type === "ClearAllData") return createInitialAppData();
  const changed = produce(state, (next) => {
    if ("change" in action) {
      // Not returned: a change written as a short arrow function gives back what it assigned.
      action.change(next);
    } else {
      applyAction(next, action, nowMs);
    }
  });
  // A sync brings what the cloud has already, and says by itself which slots still have to be sent.
  const isSync = action.type === "MergeCloudDataWithLocalData" || action.type === "OnCloudUpdatedWith";
  return isSync ? changed : markChangedSlots(state, changed);
}

type PlainAction = Exclude<AppDataAction, ActionWithRule | { type: "ClearAllData" }>;

/** Changes the state in place. */
function applyAction(state: AppDataState, action: PlainAction, nowMs: number): void {
  switch (action.type) {
    case "SetLastDrill":
      state.lastDrill = action.payload.value;
      state.lastCustomProgramDrill = "";
      break;
    case "SetLastCustomProgramDrill":
      state.lastCustomProgramDrill = action.payload.value;
      break;
    case "RemoveCloudSyncSlotDataUID":
      slotShouldBeUpdated(action.payload.slot, state);
      break;
    case "SetCloudSyncSlotShouldBeReset": {
      const { slot, value } = action.payload;
      const slotState = (state.cloudSyncState.slots[slot] ??= createCloudSlotState());
      if (slot === SlotNumber.Progress) noteScoreReset(state, slotState, nowMs);
      else slotState.lastResetUID = createResetUID(slotState.lastResetUID);
      if (value === CloudSlotResetType.Progression) slotState.lastProgressionResetUID = slotState.lastResetUID;
      break;
    }
    case "SetLastCloudSyncStatus":
      state.cloudSyncState.lastSyncStatus = action.payload.status;
      if (action.payload.status === CloudSyncStatus.Success) {
        state.cloudSyncState.lastSuccessfulSync = Math.floor(nowMs / 1000);
      }
      break;
    case "SetScoresShouldBeUploaded":
      getUploadFlagOwner(state, action.payload).scoresShouldBeUploaded = action.payload.value;
      break;
    case "SetAsDisplayed": {
      const { id, displayed, numberOfSteps } = action.payload;
      DisplayOnceItems.setAsDisplayed(state, id, displayed, numberOfSteps);
      break;
    }
    case "ResetAllDisplayedItems":
      DisplayOnceItems.resetAllDisplayedItems(action.payload.app, state);
      carryResetToOtherDevices(state.cloudSyncState);
      break;
    case "ResetTutorials":
      DisplayOnceItems.resetTutorials(action.payload.app, state);
      carryResetToOtherDevices(state.cloudSyncState);
      break;
    case "Reset":
      resetScores(state, action.payload.deleteProgression);
      break;
    case "SetCustomDrills":
      setCustomDrills(state, action.payload, nowMs);
      break;
    case "SetLastCustomDrillType":
      state.lastCustomDrillType = action.payload.type;
      break;
    case "SetLastCustomDrillString":
      state.lastCustomDrillStrings[action.payload.type] = action.payload.string;
      break;
    case "ResetCustomDrills":
      // Not back to 0: the other devices go by this time to tell what was deleted from what came later.
      setCustomDrills(state, { string: "" }, nowMs);
      state.lastCustomDrillType = 0;
      state.lastCustomDrillStrings = {};
      break;
    case "SetCustomPrograms":
      state.customPrograms = action.payload.string;
      break;
    case "SetApiHelperLastSyncCustomPrograms":
      state.apiHelper_lastSync_customPrograms = action.payload.string;
      break;
    case "SetCustomProgramFormValues":
      state.customProgramFormValues = action.payload.values;
      break;
    case "SetUserScoreEventsToUpload":
      state.userScoreEventsToUpload = action.payload.data;
      break;
    case "SetOverriddenTempo":
      state.overriddenTempos[action.payload.drillKey] = action.payload.tempo;
      break;
    case "ClearOverriddenTempo":
      delete state.overriddenTempos[action.payload.drillKey];
      break;
    case "SetReadingDrillsSilentMode":
      state.readingDrillsSilentMode = action.payload.value;
      break;
    case "SetPolyrhythmsConfig":
      state.polyrhythmsConfig = action.payload.config;
      break;
    case "SetFreePracticeConfig":
      state.freePracticeConfig = action.payload.config;
      break;
    case "SetSavedFreePracticeUids": {
      const { uids, names, changed } = action.payload;
      const lastSave = state.freePracticeConfigurationsLastSave;
      const time = laterThan(lastSave, nowMs);
      const changes = (state.freePracticeConfigurationsChanges ??= createListChanges(lastSave));
      if (changed) noteChangedParts(changes, changed, time);
      noteNewList(changes, splitUids(state.savedFreePracticeUids, ","), splitUids(uids, ","), time);
      state.freePracticeConfigurationsLastSave = time;
      state.savedFreePracticeUids = uids;
      state.savedFreePracticeNames = names;
      break;
    }
    case "SetLastSavedOrLoadedFreePractice":
      state.lastSavedOrLoadedFreePractice = action.payload.uid;
      state.isLastFreePracticeOutdated = action.payload.isOutdated;
      break;
  }
}

function setCustomDrills(state: AppDataState, { string, changed }: NewCustomDrills, nowMs: number): void {
  const lastSave = state.customDrills_lastSave;
  const time = laterThan(lastSave, nowMs);
  const changes = (state.customDrills_changes ??= createListChanges(lastSave));
  if (changed) noteChangedParts(changes, changed, time);
  noteNewList(changes, splitUids(state.customDrills, "|"), splitUids(string, "|"), time);
  state.customDrills_lastSave = time;
  state.customDrills = string;
}

const splitUids = (text: string, separator: string) => text.split(separator).filter(Boolean);

function noteScoreReset(state: AppDataState, slotState: CloudSlotState, nowMs: number): void {
  const { classicModeState, easyModeState, arcadeModeState } = state;
  const results = [classicModeState, easyModeState, arcadeModeState].flatMap(({ drills }) => Object.values(drills));
  // Some results have given way to better ones here, and may be the best on another device.
  const times = new Set([...(slotState.futureResults ?? []), ...results.map(({ lastUpdated }) => lastUpdated)]);
  const resets = listScoreResets(slotState);
  // On a computer whose clock is behind, each reset would repeat all that the earlier ones have deleted.
  const deleted = new Set(resets.flatMap(({ knownLater = [] }) => knownLater));
  const knownLater = [...times].filter((time) => time > nowMs && !deleted.has(time));
  // Earlier versions of the suite delete every result that is not later than this uid.
  const uid = createResetUID(slotState.lastResetUID, Math.max(0, ...knownLater));
  slotState.lastResetUID = uid;
  slotState.scoreResets = [...resets, { uid, timeMs: nowMs, knownLater }];
}

/** Tells the user's other devices, which would bring the flags of tutorials and hints back otherwise. */
function carryResetToOtherDevices(state: CloudSyncState): void {
  state.lastResetDisplayOnceItems = createResetUID(state.lastResetDisplayOnceItems);
}

/** Forgets every result. Unless `deleteProgression` is set, the user may go on from the same chapters. */
function resetScores(state: AppDataState, deleteProgression: boolean): void {
  const { classicModeState, easyModeState } = state;
  state.lastDrill = 0;
  state.lastCustomProgramDrill = "";
  state.classicModeState = createClassicModeState();
  state.easyModeState = createEasyModeState();
  state.arcadeModeState = createArcadeModeState();
  if (!deleteProgression) {
    state.classicModeState.chapters = getUnlockedChapters(classicModeState.chapters);
    state.easyModeState.chapters = getUnlockedChapters(easyModeState.chapters);
  }
}

function getUnlockedChapters(chapters: Readonly<Record<number, ChapterState>>): Record<number, ChapterState> {
  const unlocked: Record<number, ChapterState> = {};
  for (const [key, chapter] of Object.entries(chapters)) {
    if (chapter.unlocked) unlocked[Number(key)] = { ...createChapterState(), unlocked: true };
  }
  return unlocked;
}
