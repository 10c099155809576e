import { expect, test } from "vitest";
import { createInitialAppData, type AppDataState } from "./AppDataState";
import { appDataReducer, type AppDataAction } from "./appDataReducer";
import { CloudSlotResetType, createCloudSlotState } from "./CloudSyncState";
import { CloudSyncStatus } from "../CloudSyncStatus";
import { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import { createChapterState, createDrillStatsState } from "./modeStates";

const fresh = createInitialAppData();
const reduce = (state: AppDataState, action: AppDataAction) => appDataReducer(state, action, 1_700_000_000_999);

/** Somebody who has played chapters 11 and 12, with a result that the cloud knows. */
function createPlayedData(): AppDataState {
  const state = createInitialAppData();
  state.lastDrill = 121;
  state.classicModeState.score = 900;
  state.classicModeState.drills[111] = { ...createDrillStatsState(), score: 900 };
  state.classicModeState.chapters = {
    11: { ...createChapterState(), unlocked: true, score: 900 },
    12: { ...createChapterState(), unlocked: true },
    13: createChapterState(),
  };
  state.easyModeState.chapters = { 1: { ...createChapterState(), unlocked: true, score: 300 } };
  state.cloudSyncState.slots[1] = { ...createCloudSlotState(), dataUID: "170", lastProgressionResetUID: "150" };
  state.cloudSyncState.slots[2] = { ...createCloudSlotState(), dataUID: "171" };
  return state;
}

test("a reset of the scores leaves the way open that the user has made", () => {
  const played = createPlayedData();
  const next = reduce(played, { type: "Reset", payload: { deleteProgression: false } });
  const open = { ...createChapterState(), unlocked: true };
  expect(next.classicModeState).toEqual({ ...fresh.classicModeState, chapters: { 11: open, 12: open } });
  expect(next.easyModeState).toEqual({ ...fresh.easyModeState, chapters: { 1: open } });
  expect(next.lastDrill).toBe(0);
  expect(played.classicModeState.score).toBe(900);

  const restarted = reduce(played, { type: "Reset", payload: { deleteProgression: true } });
  expect(restarted).toMatchObject({ classicModeState: fresh.classicModeState, easyModeState: fresh.easyModeState });
});

test("a reset is later than the last one, even when that came from a clock far ahead, and has its slot uploaded", () => {
  const played = createPlayedData();
  const ahead = "900000000000000";
  played.cloudSyncState.slots[1]!.lastResetUID = ahead;
  const payload = { slot: 1, value: CloudSlotResetType.ScoresAndStars };
  const { slots } = reduce(played, { type: "SetCloudSyncSlotShouldBeReset", payload }).cloudSyncState;
  expect(Number(slots[1]?.lastResetUID)).toBeGreaterThan(Number(ahead));
  expect(slots).toMatchObject({ 1: { dataUID: "", lastProgressionResetUID: "150" }, 2: { dataUID: "171" } });
});

test("a reset is later than a result from a clock that is ahead, which the other devices would keep otherwise", () => {
  const played = createPlayedData();
  const ahead = 2_000_000_000_000;
  played.classicModeState.drills[111]!.lastUpdated = ahead;
  const payload = { slot: 1, value: CloudSlotResetType.ScoresAndStars };
  const { slots } = reduce(played, { type: "SetCloudSyncSlotShouldBeReset", payload }).cloudSyncState;
  expect(Number(slots[1]?.lastResetUID)).toBeGreaterThan(ahead * 100);
});

test("a program drill and a built-in drill take turns as the last one", () => {
  const program = reduce(
    { ...fresh, lastDrill: 113 },
    { type: "SetLastCustomProgramDrill", payload: { value: "p/d" } },
  );
  expect(program).toMatchObject({ lastDrill: 113, lastCustomProgramDrill: "p/d" });
  const builtIn = reduce(program, { type: "SetLastDrill", payload: { value: 114 } });
  expect(builtIn).toMatchObject({ lastDrill: 114, lastCustomProgramDrill: "" });
});

test("only a success moves the time of the last successful sync, which counts seconds", () => {
  const getTime = (status: CloudSyncStatus) =>
    reduce(fresh, { type: "SetLastCloudSyncStatus", payload: { status } }).cloudSyncState.lastSuccessfulSync;
  expect(getTime(CloudSyncStatus.Success)).toBe(1_700_000_000);
  expect(getTime(CloudSyncStatus.Error)).toBe(0);
});

test("a slot that was never written is created by a reset, not by a mark", () => {
  const marked = reduce(fresh, { type: "RemoveCloudSyncSlotDataUID", payload: { slot: 1 } });
  expect(marked).toBe(fresh);
  const payload = { slot: 1, value: CloudSlotResetType.Progression };
  const { slots } = reduce(fresh, { type: "SetCloudSyncSlotShouldBeReset", payload }).cloudSyncState;
  const marker = expect.stringMatching(/^\d{15}$/);
  expect(slots[1]).toMatchObject({ dataUID: "", lastResetUID: marker, lastProgressionResetUID: marker });
});

test("however often scores are reset where the clock is behind, each later result is noted once", () => {
  const slots = { 1: { ...createCloudSlotState(), futureResults: [1_800_000_000_000] } };
  const payload = { slot: 1, value: CloudSlotResetType.ScoresAndStars };
  const reset = { type: "SetCloudSyncSlotShouldBeReset", payload } as const;
  const synced = { ...fresh, cloudSyncState: { ...fresh.cloudSyncState, slots } };
  const { scoreResets } = reduce(reduce(synced, reset), reset).cloudSyncState.slots[1]!;
  expect(scoreResets!.map(({ knownLater }) => knownLater)).toEqual([[1_800_000_000_000], []]);
});

test("scores of a level that has none yet can wait for their upload", () => {
  const payload = { type: LeaderboardNodeType.ClassicMode, data: 3, value: true } as const;
  const next = reduce(fresh, { type: "SetScoresShouldBeUploaded", payload });
  expect(next.classicModeState.levels[3]?.scoresShouldBeUploaded).toBe(true);
});
