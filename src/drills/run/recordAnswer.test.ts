import { beforeEach, expect, test, vi } from "vitest";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { AppId } from "../../core/AppId";
import { createCloudSlotState } from "../../core/stores/CloudSyncState";
import { KIVDrillType } from "../../core/KIVDrillType";
import { Achievement } from "../achievements/Achievement";
import type { DrillType } from "../DrillType";
import { recordAnswer, recordPractice } from "./recordAnswer";
import { YOSKDrillType } from "../YOSKDrillType";
import { ZAVDrillType } from "../ZAVDrillType";

const { ZAV, KIV, YOSK } = AppId;
const nowMs = 1_700_000_000_000;
const types = {
  [ZAV]: ZAVDrillType.ChordRecognition,
  [KIV]: KIVDrillType.RhythmReading,
  [YOSK]: YOSKDrillType.NoteReading,
};

beforeEach(() => {
  vi.stubGlobal("fetch", async () => new Response(""));
  for (const app of [ZAV, KIV, YOSK]) getAppDataStore(app).dispatch({ type: "ClearAllData" });
});

const getState = (app: AppId) => getAppDataStore(app).getState();
const getStatus = (app: AppId, id: Achievement) => getState(app).achievementsState[id]?.status ?? 0;

function answer(app: AppId, times: number, isCorrect = true, type: DrillType = types[app]): void {
  for (let i = 0; i < times; i++) recordAnswer(app, type, isCorrect, nowMs);
}

test.each([
  { app: ZAV, practice: 10, luck: 10, coin: 50 },
  { app: KIV, practice: 20, luck: 25, coin: 50 },
  { app: YOSK, practice: 100, luck: 100, coin: 200 },
])(
  "in $app practice pays off after $practice answers, luck is ruled out after $luck",
  ({ app, practice, luck, coin }) => {
    answer(app, practice - 1);
    expect(getStatus(app, Achievement.Practice)).toBe(0);
    answer(app, 1);
    expect(getStatus(app, Achievement.Practice)).toBe(practice);

    // A mistake begins the row anew and takes nothing away.
    answer(app, 1, false);
    answer(app, luck - 1);
    expect(getStatus(app, Achievement.TwoHeadedCoin)).toBe(0);
    answer(app, 1);
    expect(getStatus(app, Achievement.ThisIsNotLuck)).toBe(1);
    answer(app, coin - luck);
    expect(getStatus(app, Achievement.TwoHeadedCoin)).toBe(1);
    expect(getState(app).questionsAnsweredCorrectly).toBe(practice + coin);
  },
);

test("the end of a drill records how far practice has come, and tells the cloud when it has", () => {
  const store = getAppDataStore(KIV);
  const putSlot = () => {
    const slot = { ...createCloudSlotState(), dataUID: "170" };
    store.dispatch({ type: "OnCloudUpdatedWith", change: (state) => void (state.cloudSyncState.slots[1] = slot) });
  };
  answer(KIV, 37);
  putSlot();
  recordPractice(KIV, nowMs);
  expect(getStatus(KIV, Achievement.Practice)).toBe(20);
  expect(getStatus(KIV, Achievement.MakesPerfect)).toBe(37);
  expect(getState(KIV).cloudSyncState.slots[1]?.dataUID).toBe("");

  putSlot();
  recordPractice(KIV, nowMs);
  expect(getState(KIV).cloudSyncState.slots[1]?.dataUID).toBe("170");
});

test("every type of Zavelin's drills counts once, right or wrong", () => {
  answer(ZAV, 2, false, ZAVDrillType.ChordDegreeRecognition);
  answer(ZAV, 1, true, ZAVDrillType.IntervalSpelling);
  expect(getState(ZAV).drillTypesUsed).toMatch(/^1(\|0){9}\|1/);
  expect(getStatus(ZAV, Achievement.Polygamous)).toBe(2);
});
