import { AppId } from "../../../core/AppId";
import type { AppDataState } from "../../../core/stores/AppDataState";
import { scoresShouldBeUploaded } from "../../../core/stores/leaderboardMarks";
import { SlotNumber } from "../../../core/stores/SlotNumber";
import type { Achievement } from "../../../drills/achievements/Achievement";
import { Achievements } from "../../../drills/achievements/Achievements";
import { updateDrillTypeSteps, updatePracticeSteps } from "../../../drills/achievements/practiceAchievements";
import { DrillTypeHelper } from "../../../drills/DrillTypeHelper";
import { updateProgress } from "../../../drills/progress/updateProgress";
import { listUploadMarks } from "../../scores/listUploadMarks";
import { readNumber, readText, type CloudSlot } from "../CloudSlot";
import { compareResets } from "./compareResets";
import { compareScoreResets, scoreResetsKey } from "./compareScoreResets";
import {
  hasCloudLostResults,
  listResultTimes,
  mergeResults,
  mergeUnlocks,
  noteSentResults,
  writeResultsAndUnlocks,
} from "./results";
import { mergeInStore, takeSlotState, type SlotKind } from "./SlotKind";

const slot = SlotNumber.Progress;

/** The slot for the user's progress: results, open chapters, achievements and the number of correct answers. */
export const progressSlot: SlotKind = {
  hasContent: (state) =>
    state.questionsAnsweredCorrectly > 0 ||
    [
      state.achievementsState,
      state.classicModeState.drills,
      state.easyModeState.drills,
      state.arcadeModeState.drills,
    ].some((records) => Object.keys(records).length > 0),

  build: (app, state) => ({
    ...writeResultsAndUnlocks(app, state),
    ...writeAchievements(state),
    questions_answered_correctly: state.questionsAnsweredCorrectly,
    drill_types_used: app === AppId.ZAV ? state.drillTypesUsed : undefined,
    lastProgressionResetUID: state.cloudSyncState.slots[slot]?.lastProgressionResetUID || undefined,
    lastResetUID: state.cloudSyncState.slots[slot]?.lastResetUID || undefined,
    [scoreResetsKey]: JSON.stringify(state.cloudSyncState.slots[slot]?.scoreResets),
  }),

  merge: (app, cloud) => mergeInStore(app, (state) => mergeProgress(app, state, cloud, Date.now())),
  onUploaded: noteSentResults,
};

function writeAchievements({ achievementsState }: AppDataState): CloudSlot {
  const entries = Object.entries(achievementsState).flatMap(([id, { status, lastUpdated }]) => [
    [Achievements.getAchievementStatusKey(id as Achievement), status] as const,
    [Achievements.getAchievementLastUpdatedKey(id as Achievement), lastUpdated] as const,
  ]);
  return Object.fromEntries(entries);
}

function mergeProgress(app: AppId, state: AppDataState, cloud: CloudSlot, nowMs: number): void {
  const isNew = !state.cloudSyncState.slots[slot];
  const slotState = takeSlotState(state, slot);
  const scores = compareScoreResets(slotState, cloud, isNew);
  const progression = compareResets(slotState.lastProgressionResetUID, cloud, "lastProgressionResetUID", isNew);
  slotState.scoreResets = scores.resets;
  slotState.lastResetUID = compareResets(slotState.lastResetUID, cloud, "lastResetUID", isNew).marker;
  slotState.lastProgressionResetUID = progression.marker;
  const resultTimes = new Set([...(slotState.futureResults ?? []), ...listResultTimes(cloud)]);
  slotState.futureResults = [...resultTimes].filter((time) => time > nowMs);
  slotState.dataUID = "";

  if (hasCloudLostResults(app, state, cloud)) {
    for (const mark of listUploadMarks(app)) scoresShouldBeUploaded(mark, state);
  }
  mergeResults(app, state, cloud, scores);
  mergeUnlocks(app, state, cloud, progression);
  // First: what it unlocks gets the present time, which the cloud's earlier one then replaces.
  updateProgress(app, state, nowMs);
  for (const id of Achievements.getAchievementIds(app)) mergeAchievement(app, state, cloud, id);

  const nowSeconds = Math.round(nowMs / 1000);
  mergeCount(state, cloud);
  updatePracticeSteps(app, state, nowSeconds);
  if (app === AppId.ZAV) {
    state.drillTypesUsed = DrillTypeHelper.mergeHasBeenUsed(state.drillTypesUsed, readText(cloud, "drill_types_used"));
    updateDrillTypeSteps(state, nowSeconds);
  }
}

/** The further of the two, with the time at which it was first reached. */
function mergeAchievement(app: AppId, state: AppDataState, cloud: CloudSlot, id: Achievement): void {
  const own = state.achievementsState[id] ?? { status: 0, lastUpdated: 0 };
  const status = readNumber(cloud, Achievements.getAchievementStatusKey(id)) ?? 0;
  const time = readNumber(cloud, Achievements.getAchievementLastUpdatedKey(id)) ?? 0;
  const areBothUnlocked = Achievements.isAchievementUnlocked(app, id, Math.min(status, own.status));
  const takesTime = areBothUnlocked || status === own.status ? time < own.lastUpdated : status > own.status;
  const merged = {
    status: Math.max(status, own.status),
    lastUpdated: takesTime && time > 0 ? time : own.lastUpdated,
  };
  if (merged.status !== own.status || merged.lastUpdated !== own.lastUpdated) state.achievementsState[id] = merged;
}

/** Adds the answers that only this device knows to the cloud's, in a way that can be repeated when the upload fails. */
function mergeCount(state: AppDataState, cloud: CloudSlot): void {
  const inCloud = readNumber(cloud, "questions_answered_correctly");
  if (inCloud === undefined) return;
  // Fewer than before are those of a server that was restored from a backup.
  state.questionsAnsweredCorrectly += Math.max(0, inCloud - state.questionsAnsweredCorrectly_synced);
  state.questionsAnsweredCorrectly_synced = inCloud;
}
