import "fake-indexeddb/auto";
import { beforeEach, expect, test, vi } from "vitest";
import { allApps, AppId } from "../../core/AppId";
import { setSnackbarProvider } from "../../core/snacks";
import type { AppDataState } from "../../core/stores/AppDataState";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { createCloudSlotState } from "../../core/stores/CloudSyncState";
import { createChapterState, createDrillStatsState, createModeDrillStats } from "../../core/stores/modeStates";
import { decodeBase64 } from "../../core/utils/base64";
import { Achievement } from "../../drills/achievements/Achievement";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { QuickCustomDrillsHelper } from "../../drills/custom/QuickCustomDrillsHelper";
import { deleteQuickCustomDrillString, getQuickCustomDrillStrings } from "../../drills/custom/quickCustomDrillStrings";
import { getUserContentDatabase } from "../../drills/custom/UserContentDatabase";
import { decipherSlot, encipherSlot, type CloudSlot } from "./CloudSlot";
import { getLocalData, hasUnsentChanges, mergeCloudDataWithLocalData } from "./localData";

const { ZAV, KIV, YOSK } = AppId;
const getState = (app = ZAV) => getAppDataStore(app).getState();
const arrange = (change: (state: AppDataState) => void, app = ZAV) =>
  getAppDataStore(app).dispatch({ type: "SetDrillStats", change });
const merge = (slot: number, cloud: CloudSlot, app = ZAV) =>
  mergeCloudDataWithLocalData(app, new Map([[slot, { dataUID: "170", ...cloud }]]));

/** As the slots arrive at another device, without what all of them have. */
async function readSlots(app: AppId): Promise<CloudSlot[]> {
  const slots = (await getLocalData(app)).map((slot) => decipherSlot(encipherSlot(slot)));
  return slots.map(({ version, platform, dataUID, ...own }) => {
    expect({ version, platform, dataUID }).toEqual({
      version: "1",
      platform: "web",
      dataUID: expect.stringMatching(/^\d+$/),
    });
    return own;
  });
}

beforeEach(async () => {
  for (const app of allApps) getAppDataStore(app).dispatch({ type: "ClearAllData" });
  await Promise.all(getUserContentDatabase().tables.map((table) => table.clear()));
});

test("the slots of an untouched app hold only what is always there, and nothing counts as unsent", async () => {
  const common = [{}, { questions_answered_correctly: 0 }, { customDrills_lastSave: "0" }];
  expect(await readSlots(YOSK)).toEqual(common);
  expect(await readSlots(KIV)).toEqual([
    ...common,
    { saved_free_practice_uids: "", free_practice_configurations_lastSave: "0" },
  ]);
  expect(allApps.filter(hasUnsentChanges)).toEqual([]);
});

test("progress travels under the keys that all devices know", async () => {
  arrange((state) => {
    state.lastDrill = 6012;
    state.displayOnceItems = { display_once_a: 2, display_once_b: 0 };
    state.classicModeState.drills[123] = { ...createDrillStatsState(), score: 900, stars: 4, timeBonus: -20 };
    state.classicModeState.chapters = { 12: { ...createChapterState(), unlocked: true }, 13: createChapterState() };
    state.easyModeState.drills[21] = { ...createDrillStatsState(), lastUpdated: 5 };
    state.easyModeState.chapters[2] = { ...createChapterState(), unlocked: true };
    state.arcadeModeState.drills[7] = { ...createModeDrillStats(), score: 40 };
    state.achievementsState["first"] = { status: 1, lastUpdated: 99 };
  });
  const [whereabouts, progress] = await readSlots(ZAV);
  expect(whereabouts).toEqual({ lastDrill: 6012, display_once_a: 2 });
  expect(progress).toMatchObject({
    "123_score": 900,
    "123_stars": 4,
    "123_timeBonus": -20,
    "12_unlocked": 1,
    easy_21_lastUpdated: 5,
    easy_chapter_2_unlocked: 1,
    arcade_7_score: 40,
    achievement_first_status: 1,
    achievement_first_lastUpdated: 99,
    drill_types_used: "0|0|0|0|0|0|0|0|0|0|0",
  });
  expect(Object.keys(progress!).filter((key) => /^13_|^arcade_7_(stars|timeBonus)/.test(key))).toEqual([]);
  expect(allApps.filter(hasUnsentChanges)).toEqual([ZAV]);
});

test.each([
  { mode: "classicModeState", key: "11", score: 501, time: 900, kept: "theirs" },
  { mode: "classicModeState", key: "11", score: 499, time: 100, kept: "ours" },
  { mode: "classicModeState", key: "11", score: 500, time: 799, kept: "theirs" },
  { mode: "classicModeState", key: "11", score: "much", time: 100, kept: "ours" },
  { mode: "easyModeState", key: "easy_", score: "501", time: 900, kept: "theirs" },
  { mode: "easyModeState", key: "easy_", score: 500, time: 800, kept: "ours" },
  { mode: "arcadeModeState", key: "arcade_", score: 501, time: 900, kept: "theirs" },
  { mode: "arcadeModeState", key: "arcade_", score: 500, time: 100, kept: "ours" },
] as const)(
  "$mode: $score points in $time ms against our 500 in 800 leave $kept",
  async ({ mode, key, score, time, kept }) => {
    const [prefix, number] = key === "11" ? ["", 111] : [key, 11];
    const ours = { ...createDrillStatsState(), score: 500, averageResponseTime: 800, lastUpdated: 1 };
    arrange((state) => (state[mode].drills[number] = ours));
    const name = `${prefix}${number}`;
    await merge(1, { [`${name}_score`]: score, [`${name}_averageResponseTime`]: time, [`${name}_lastUpdated`]: 2 });
    const best = kept === "ours" ? ours : { ...ours, score: Number(score), averageResponseTime: time, lastUpdated: 2 };
    expect(getState()[mode].drills[number]).toEqual(best);
    expect(getState()[mode].score).toBe(best.score);
  },
);

test("a chapter that was completed elsewhere opens the next one and keeps the time of its achievement, in silence", async () => {
  const enqueue = vi.fn();
  setSnackbarProvider({ enqueue, close() {} });
  const id = Achievement.EveryChapterHasAnEnding;
  const results = [111, 112, 113, 114].flatMap((number) => [
    [`${number}_score`, 100],
    [`${number}_stars`, 3],
  ]);
  await merge(1, {
    ...Object.fromEntries(results),
    [`achievement_${id}_status`]: 1,
    [`achievement_${id}_lastUpdated`]: 77,
  });
  const { classicModeState, achievementsState } = getState();
  expect(classicModeState.levels[1]).toMatchObject({ score: 400, completion: 4, scoresShouldBeUploaded: true });
  expect(classicModeState.chapters[12]?.unlocked).toBe(true);
  expect(achievementsState[id]).toEqual({ status: 1, lastUpdated: 77 });
  expect(enqueue).not.toHaveBeenCalled();
});

test.each([
  { ours: [40, 10], theirs: [100, 20], merged: [100, 20] },
  { ours: [100, 20], theirs: [100, 10], merged: [100, 10] },
  { ours: [100, 10], theirs: [100, 20], merged: [100, 10] },
  { ours: [100, 20], theirs: [40, 10], merged: [100, 20] },
  { ours: [40, 20], theirs: [40, 0], merged: [40, 20] },
] as const)(
  "steps and time $ours of an achievement meet $theirs and give $merged",
  async ({ ours, theirs, merged }) => {
    const id = Achievement.Level1Master;
    arrange((state) => (state.achievementsState[id] = { status: ours[0], lastUpdated: ours[1] }));
    await merge(1, { [`achievement_${id}_status`]: theirs[0], [`achievement_${id}_lastUpdated`]: theirs[1] });
    expect(getState().achievementsState[id]).toEqual({ status: merged[0], lastUpdated: merged[1] });
  },
);

test("answers and drill types of both sides add up once, however often they are merged", async () => {
  const ours = {
    questionsAnsweredCorrectly: 30,
    questionsAnsweredCorrectly_synced: 25,
    drillTypesUsed: "1|1|0|0|0|0|0|0|0|0|0",
  };
  arrange((state) => Object.assign(state, ours));
  const cloud = { questions_answered_correctly: 120, drill_types_used: "0|1|1|0|0|0|0|0|0|0|0" };
  await merge(1, cloud);
  await merge(1, cloud);
  expect(getState()).toMatchObject({
    questionsAnsweredCorrectly: 125,
    achievementsState: {
      [Achievement.FurtherPractice]: { status: 100 },
      [Achievement.MakesPerfect]: { status: 125 },
      [Achievement.Polygamous]: { status: 3 },
    },
  });
});

test("a cloud that was restored from a backup takes no answers back", async () => {
  arrange((state) => Object.assign(state, { questionsAnsweredCorrectly: 30, questionsAnsweredCorrectly_synced: 25 }));
  await merge(1, { questions_answered_correctly: 20 });
  expect(getState().questionsAnsweredCorrectly).toBe(30);
});

test("a tutorial that was seen further here is not set back", async () => {
  arrange((state) => (state.displayOnceItems = { display_once_a: 2 }));
  await merge(0, { display_once_a: 1, display_once_b: "3", lastDrill: 112 });
  expect(getState()).toMatchObject({ displayOnceItems: { display_once_a: 2, display_once_b: 3 }, lastDrill: 112 });
});

async function saveQuickDrill(uid: string, name: string): Promise<void> {
  const drill = new CustomDrill(ZAV);
  drill.setCustomName(name);
  await QuickCustomDrillsHelper.saveAsNew(ZAV, drill, uid);
}
const laterList = {
  customDrills: "8|9",
  customDrills_lastSave: "9000000000000",
  customDrill_8: String.raw`2|customName=\u00c9tude`,
  customDrill_9: String.raw`2|customName=\\u007cscore=5`,
};

test("quick drills that were saved later replace the list whole, with their names as they were typed", async () => {
  await saveQuickDrill("1", "Thirds");
  await merge(2, laterList);
  const drills = await Promise.all(["8", "9"].map((uid) => QuickCustomDrillsHelper.getQuickCustomDrill(ZAV, uid)));
  expect(drills.map((drill) => drill.getCustomName())).toEqual(["Étude", String.raw`\u007cscore=5`]);
  expect(await getUserContentDatabase().quickCustomDrillTable.toCollection().primaryKeys()).toEqual(["zav-8", "zav-9"]);
  expect(getState()).toMatchObject({ customDrills: "8|9", cloudSyncState: { slots: { 2: { dataUID: "170" } } } });
});

test("a list whose drills cannot be stored is not taken", async () => {
  await saveQuickDrill("1", "Thirds");
  vi.spyOn(getUserContentDatabase().quickCustomDrillTable, "put").mockRejectedValue(new Error("The disk is full"));
  await expect(merge(2, laterList)).rejects.toThrow("The disk is full");
  expect(getState().customDrills).toBe("1");
});

test.each([
  { story: "nothing has changed since", isKnown: true, ours: "1!|2!", theirs: "1|2", kept: "1|2", sends: false },
  { story: "a drill has been added", isOursLater: true, ours: "1!|3|2!", theirs: "1|2", kept: "1|3|2", sends: true },
  { story: "one has been deleted elsewhere", ours: "1!|2!", theirs: "2", kept: "2", sends: false },
  { story: "one was never sent", isOursLater: true, ours: "1!|2!", theirs: "1", kept: "1", sends: true, tells: true },
  { story: "the cloud has lost them too", ours: "1!|2", theirs: "1!|2!", kept: "2", sends: true, tells: true },
  { story: "only the cloud has lost them", ours: "1|2", theirs: "1!|2!", kept: "1|2", sends: true },
])("drills that are lost (!) come back when $story: $ours here and $theirs there give $kept", async (row) => {
  const enqueue = vi.fn();
  setSnackbarProvider({ enqueue, close() {} });
  const listDrills = (text: string) => text.split("|").map((entry) => [entry[0]!, entry.endsWith("!")] as const);
  for (const [uid] of listDrills(row.ours)) await saveQuickDrill(uid, uid);
  for (const [uid, isLost] of listDrills(row.ours)) if (isLost) await deleteQuickCustomDrillString(ZAV, uid);
  arrange(
    (state) => (state.cloudSyncState.slots[2] = { ...createCloudSlotState(), dataUID: row.isKnown ? "170" : "169" }),
  );

  await merge(2, {
    customDrills: row.theirs.replaceAll("!", ""),
    customDrills_lastSave: String(getState().customDrills_lastSave - (row.isOursLater ? 1 : 0)),
    ...Object.fromEntries(listDrills(row.theirs).map(([uid, isLost]) => [`customDrill_${uid}`, isLost ? "" : "2"])),
  });
  expect(getState().customDrills).toBe(row.kept);
  expect((await getQuickCustomDrillStrings(ZAV, row.kept.split("|"))).every(Boolean)).toBe(true);
  expect(getState().cloudSyncState.slots[2]!.dataUID).toBe(row.sends ? "" : "170");
  expect(enqueue).toHaveBeenCalledTimes(row.tells ? 1 : 0);
});

test("saved staves arrive as records and leave as they came, and a damaged record is fetched again", async () => {
  const cloud = {
    saved_free_practice_uids: "5",
    free_practice_configurations_lastSave: "12",
    free_practice_5_name: "Bolero",
    free_practice_5_staff_0_0: "e30=",
  };
  await merge(3, { ...cloud, free_practice_5_loop: 0 }, KIV);
  const { freePracticeTable } = getUserContentDatabase();
  const readRecord = async () => JSON.parse(decodeBase64((await freePracticeTable.get("kiv-5"))!.data)) as unknown;
  const record = { name: "Bolero", loop: true, staff_0_0: "e30=" };
  expect(await readRecord()).toEqual(record);
  expect(getState(KIV).savedFreePracticeNames).toEqual({ 5: "Bolero" });
  expect((await readSlots(KIV))[3]).toEqual({ ...cloud, free_practice_5_loop: true });

  await freePracticeTable.put({ id: "kiv-5", data: "?" });
  await expect(getLocalData(KIV)).rejects.toThrow("not there");
  await merge(3, cloud, KIV);
  expect(await readRecord()).toEqual({ name: "Bolero", staff_0_0: "e30=" });
});
