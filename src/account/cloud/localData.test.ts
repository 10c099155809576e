import "fake-indexeddb/auto";
import { beforeEach, expect, test, vi } from "vitest";
import { allApps, AppId } from "../../core/AppId";
import { setSnackbarProvider } from "../../core/snacks";
import { createInitialAppData, type AppDataState } from "../../core/stores/AppDataState";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { CloudSlotResetType, createCloudSlotState } from "../../core/stores/CloudSyncState";
import { createChapterState, createDrillStatsState, createModeDrillStats } from "../../core/stores/modeStates";
import { decodeBase64 } from "../../core/utils/base64";
import { Achievement } from "../../drills/achievements/Achievement";
import { CustomDrill } from "../../drills/custom/CustomDrill";
import { loadQuickCustomDrills } from "../../drills/custom/loadQuickCustomDrills";
import { QuickCustomDrillsHelper } from "../../drills/custom/QuickCustomDrillsHelper";
import { deleteQuickCustomDrillString, storeQuickCustomDrillString } from "../../drills/custom/quickCustomDrillStrings";
import { getUserContentDatabase } from "../../drills/custom/UserContentDatabase";
import { storedStavesOf, visit } from "../../drills/kiv/freePractice/freePracticeForTests";
import {
  getLastSavedOrLoaded,
  storeFreePracticeConfiguration,
} from "../../drills/kiv/freePractice/savedConfigurations";
import { decipherSlot, encipherSlot, type CloudSlot } from "./CloudSlot";
import { getLocalData, hasUnsentChanges, markNewAnswers, mergeCloudDataWithLocalData } from "./localData";
import { getSlotKinds } from "./slots/getSlotKinds";

const { ZAV, KIV, YOSK } = AppId;
const getState = (app = ZAV) => getAppDataStore(app).getState();
const arrange = (change: (state: AppDataState) => void, app = ZAV) =>
  getAppDataStore(app).dispatch({ type: "SetDrillStats", change });
const merge = (slot: number, cloud: CloudSlot, app = ZAV) =>
  mergeCloudDataWithLocalData(app, new Map([[slot, { dataUID: "170", ...cloud }]]));

/** As the slots arrive at another device, without what all of them have. */
async function readSlots(app: AppId): Promise<CloudSlot[]> {
  const slots = (await getLocalData(app, getState(app))).map((slot) => decipherSlot(encipherSlot(slot)));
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

/** All that a value can become by one change somewhere in it. */
function vary(value: unknown): unknown[] {
  if (typeof value === "string") return [`${value}1`];
  if (typeof value !== "object") return [Number(value ?? 0) + 1];
  const parts = Object.entries(value!);
  if (parts.length === 0) return [{ 1: 1 }];
  return parts.flatMap(([key, part]) => vary(part).map((varied) => ({ ...value, [key]: varied })));
}

test.each([ZAV, KIV])("whatever changes in what %s sends, the slot that sends it is marked", async (app) => {
  const kinds = getSlotKinds(app);
  const build = () => Promise.all(kinds.map(async (kind) => JSON.stringify(await kind.build(app, getState(app)))));
  const synced = createInitialAppData();
  for (const slot of kinds.keys()) synced.cloudSyncState.slots[slot] = { ...createCloudSlotState(), dataUID: "170" };
  for (const mode of [synced.classicModeState, synced.easyModeState]) {
    mode.drills[11] = createDrillStatsState();
    mode.chapters[1] = createChapterState();
  }
  synced.arcadeModeState.drills[1] = createModeDrillStats();
  synced.achievementsState["first"] = { status: 1, lastUpdated: 99 };
  const sync = () =>
    getAppDataStore(app).dispatch({ type: "OnCloudUpdatedWith", change: (state) => void Object.assign(state, synced) });
  sync();
  const sent = await build();

  const forgotten = new Set<string>();
  for (const [part, value] of Object.entries(synced)) {
    for (const varied of vary(value)) {
      sync();
      arrange((state) => Object.assign(state, { [part]: varied }), app);
      markNewAnswers(app);
      const { slots } = getState(app).cloudSyncState;
      const isForgotten = (content: string, slot: number) => content !== sent[slot] && slots[slot]!.dataUID !== "";
      if ((await build()).some(isForgotten)) forgotten.add(part);
    }
  }
  expect([...forgotten]).toEqual([]);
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
    const theirs = { ...ours, score: Number(score), averageResponseTime: time, lastUpdated: 2, isSent: true };
    const best = kept === "ours" ? ours : theirs;
    expect(getState()[mode].drills[number]).toEqual(best);
    expect(getState()[mode].score).toBe(best.score);
  },
);

test("a reset on another device deletes what was played before it, and nothing that was played since", async () => {
  const reset = "17000000000000";
  const [before, since] = [170_000_000_000, 170_000_000_001];
  arrange((state) => {
    state.cloudSyncState.slots[1] = createCloudSlotState();
    state.classicModeState.drills[111] = { ...createDrillStatsState(), score: 900, lastUpdated: before };
    state.classicModeState.drills[112] = { ...createDrillStatsState(), score: 500, lastUpdated: since };
    state.arcadeModeState.drills[1] = { ...createModeDrillStats(), score: 40, lastUpdated: since };
  });
  await merge(1, { lastResetUID: reset, "113_score": 70 });
  const { classicModeState, arcadeModeState } = getState();
  expect(Object.keys(classicModeState.drills)).toEqual(["112", "113"]);
  expect([classicModeState.score, arcadeModeState.score]).toEqual([570, 40]);

  // And the other way round.
  arrange((state) => (state.cloudSyncState.slots[1]!.lastResetUID = "17000000000099"));
  await merge(1, { "114_score": 80, "114_lastUpdated": before, "121_score": 90, "121_lastUpdated": since });
  expect(Object.keys(getState().classicModeState.drills)).toEqual(["112", "113", "121"]);
});

test("a reset takes what its device knew, and nothing that was played elsewhere since, when a clock was ahead", async () => {
  const now = Date.now();
  const [known, since] = [now + 86_400_000, now + 60_000];
  arrange((state) => {
    state.cloudSyncState.slots[1] = createCloudSlotState();
    state.classicModeState.drills[111] = { ...createDrillStatsState(), score: 900, lastUpdated: known };
  });
  const payload = { slot: 1, value: CloudSlotResetType.ScoresAndStars };
  getAppDataStore(ZAV).dispatch({ type: "SetCloudSyncSlotShouldBeReset", payload });
  getAppDataStore(ZAV).dispatch({ type: "Reset", payload: { deleteProgression: false } });
  const [, sent] = await getLocalData(ZAV, getState());

  await merge(1, { "111_score": 900, "111_lastUpdated": known, "112_score": 500, "112_lastUpdated": since });
  expect(Object.keys(getState().classicModeState.drills)).toEqual(["112"]);

  // On the other device. The one that reset the scores has seen its first result, and a better one in its place.
  getAppDataStore(ZAV).dispatch({ type: "ClearAllData" });
  await merge(1, { "113_score": 100, "113_lastUpdated": since });
  arrange((state) => {
    state.classicModeState.drills[111] = { ...createDrillStatsState(), score: 900, lastUpdated: known };
    state.classicModeState.drills[112] = { ...createDrillStatsState(), score: 500, lastUpdated: since };
  });
  await merge(1, sent!);
  expect(Object.keys(getState().classicModeState.drills)).toEqual(["112"]);
});

test.each([
  { story: "has lost a result since the last sync", lastSync: 2, inCloud: 0, marked: true },
  { story: "has not got a new result yet", lastSync: 0, inCloud: 0, marked: false },
  { story: "has all results", lastSync: 2, inCloud: 900, marked: false },
])("when the cloud $story, the leaderboards get all scores again: $marked", async ({ lastSync, inCloud, marked }) => {
  arrange((state) => {
    state.cloudSyncState.lastSuccessfulSync = lastSync;
    state.arcadeModeState.drills[1] = { ...createModeDrillStats(), score: 900, lastUpdated: 1000 };
    state.arcadeModeState.score = 900;
  });
  await merge(1, { arcade_1_score: inCloud, "111_score": 5 });
  const { arcadeModeState, classicModeState } = getState();
  expect(arcadeModeState.scoresShouldBeUploaded).toBe(marked);
  expect(classicModeState.levels[2]?.scoresShouldBeUploaded ?? false).toBe(marked);
});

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

const laterList = {
  customDrills: "8|9",
  customDrills_lastSave: "9000000000000",
  customDrill_8: String.raw`2|customName=\u00c9tude`,
  customDrill_9: String.raw`2|customName=\\u007cscore=5`,
};

test("quick drills arrive with their names as they were typed, and leave nothing behind when they go", async () => {
  await merge(2, createDrillsSlot("1a", 1000));
  await merge(2, { ...laterList, dataUID: "171" });
  const drills = await Promise.all(["8", "9"].map((uid) => QuickCustomDrillsHelper.getQuickCustomDrill(ZAV, uid)));
  expect(drills.map((drill) => drill.getCustomName())).toEqual(["Étude", String.raw`\u007cscore=5`]);
  expect(await getUserContentDatabase().quickCustomDrillTable.toCollection().primaryKeys()).toEqual(["zav-8", "zav-9"]);
  expect(getState()).toMatchObject({ customDrills: "8|9", cloudSyncState: { slots: { 2: { dataUID: "171" } } } });
});

test.each([
  { ours: 500, theirs: 900 },
  { ours: 900, theirs: 500 },
])(
  "of $ours points here and $theirs elsewhere in the same drill, the better result stays",
  async ({ ours, theirs }) => {
    const write = (score: number) => `2|customName=a|score=${score}`;
    await QuickCustomDrillsHelper.save(ZAV, new CustomDrill(ZAV, write(ours)), "1");
    await merge(2, { ...createDrillsSlot("1a", 9e12), customDrill_1: write(theirs) });
    const drill = await QuickCustomDrillsHelper.getQuickCustomDrill(ZAV, "1");
    expect(drill.getPropertyArray("score")).toEqual([900]);
  },
);

test("a drill that is moved while a sync stores others stays where the user has put it", async () => {
  await merge(2, createDrillsSlot("1a 2a", 1000));
  await changeDrills("1b 2a");
  const { quickCustomDrillTable } = getUserContentDatabase();
  const put = quickCustomDrillTable.put.bind(quickCustomDrillTable);
  vi.spyOn(quickCustomDrillTable, "put").mockImplementationOnce((row) => {
    QuickCustomDrillsHelper.moveAfter(ZAV, ["1"]);
    return put(row);
  });
  await merge(2, { ...createDrillsSlot("1a 2a 3a", 2000), dataUID: "171" });
  expect(await describeDrills()).toBe("2a 1b 3a");
});

test("a list whose drills cannot be stored is not taken", async () => {
  await changeDrills("1a");
  vi.spyOn(getUserContentDatabase().quickCustomDrillTable, "put").mockRejectedValue(new Error("The disk is full"));
  await expect(merge(2, laterList)).rejects.toThrow("The disk is full");
  expect(getState().customDrills).toBe("1");
});

test("a drill that only a later version of the suite can read stays, and travels on", async () => {
  vi.spyOn(console, "warn").mockReturnValue();
  await merge(2, { customDrills: "1", customDrills_lastSave: "1000", customDrill_1: "sung" });
  expect(await describeDrills()).toBe("");
  expect(getState().cloudSyncState.slots[2]!.dataUID).toBe("170");
  expect((await readSlots(ZAV))[2]).toMatchObject({ customDrill_1: "sung" });
});

/** "1a 2b!" are the drills 1 and 2 with their names. The row of one with "!" is missing, and that of one with "?" damaged. */
const listDrills = (drills: string) =>
  drills.split(" ").map(([uid, name, flaw]) => ({ uid: uid!, text: `2|customName=${name}`, flaw }));

function createDrillsSlot(drills: string, lastSave: number): CloudSlot {
  const list = listDrills(drills);
  return {
    customDrills: list.map(({ uid }) => uid).join("|"),
    customDrills_lastSave: String(lastSave),
    ...Object.fromEntries(list.map(({ uid, text, flaw }) => [`customDrill_${uid}`, flaw ? "" : text])),
  };
}

async function changeDrills(drills: string): Promise<void> {
  const kept = listDrills(drills).map(({ uid }) => uid);
  const uids = QuickCustomDrillsHelper.getQuickCustomDrills(ZAV);
  await QuickCustomDrillsHelper.delete(
    ZAV,
    uids.filter((uid) => !kept.includes(uid)),
  );
  for (const { uid, text, flaw } of listDrills(drills)) {
    await QuickCustomDrillsHelper.save(ZAV, new CustomDrill(ZAV, text), uid);
    if (flaw === "!") await deleteQuickCustomDrillString(ZAV, uid);
    if (flaw === "?") await storeQuickCustomDrillString(ZAV, uid, "no drill");
  }
  QuickCustomDrillsHelper.moveAfter(ZAV, kept);
}

async function describeDrills(): Promise<string> {
  const drills = await loadQuickCustomDrills(ZAV);
  return Array.from(drills, ([uid, text]) => uid + new CustomDrill(ZAV, text).getCustomName()).join(" ");
}

const [beforeLastSync, beforeOurs] = [1000, 2000];
test.each([
  { story: "each has made one", ours: "1a 2a 3a", theirs: "1a 2a 4a", merged: "1a 2a 4a 3a" },
  { story: "one is deleted here and one made there", ours: "2a", theirs: "1a 2a 3a", merged: "2a 3a" },
  { story: "one is made here and one deleted there", ours: "1a 2a 3a", theirs: "2a", merged: "2a 3a" },
  { story: "each has changed one", ours: "1b 2a", theirs: "1a 2b", merged: "1b 2b" },
  { story: "both have changed one, there later", ours: "1b 2a", theirs: "1c 2a", merged: "1c 2a" },
  { story: "both have, here later", ours: "1b 2a", theirs: "1c 2a", saved: beforeOurs, merged: "1b 2a" },
  { story: "one is deleted there, then changed here", ours: "1b 2a", theirs: "2a", saved: beforeOurs, merged: "1b 2a" },
  { story: "the order is changed here and a drill there", ours: "2a 1a", theirs: "1a 2b", merged: "2b 1a" },
  { story: "a drill is changed here and the order there", ours: "1b 2a", theirs: "2a 1a", merged: "2a 1b" },
  { story: "both change the order and make one", ours: "2a 1a 3a", theirs: "4a 2a 1a", merged: "4a 2a 1a 3a" },
  { story: "the cloud has gone back", ours: "1a 2b", theirs: "2a", saved: beforeLastSync, merged: "1a 2b" },
  { story: "all are lost here", ours: "1a! 2a?", theirs: "1a 2a", merged: "1a 2a" },
  {
    story: "one is lost here, then one made",
    ours: "1a? 2a 3a",
    theirs: "1a 2a",
    saved: beforeOurs,
    merged: "1a 2a 3a",
  },
  { story: "one is lost here and deleted there", ours: "1a? 2a", theirs: "2a", merged: "2a" },
  { story: "one is lost that was never sent", ours: "1a 2a 3a?", theirs: "1a 2a", merged: "1a 2a", tells: true },
  { story: "one is lost on both sides", ours: "1a! 2a", theirs: "1a! 2a", merged: "2a", tells: true },
  { story: "one is lost there", ours: "1a 2a", theirs: "1a! 2a", merged: "1a 2a" },
])("of the drills 1a and 2a, $story: $ours here and $theirs there give $merged", async (row) => {
  const enqueue = vi.fn();
  setSnackbarProvider({ enqueue, close() {} });
  await merge(2, createDrillsSlot("1a 2a", beforeLastSync));
  await changeDrills(row.ours);
  await merge(2, { ...createDrillsSlot(row.theirs, row.saved ?? 9e12), dataUID: "171" });
  expect(await describeDrills()).toBe(row.merged);
  expect(getState().cloudSyncState.slots[2]!.dataUID).toBe(row.merged === row.theirs ? "171" : "");
  expect(enqueue).toHaveBeenCalledTimes(row.tells ? 1 : 0);
});

test.each(["before", "after"])(
  "staves that arrive from another device %s others are saved under their name stay, and so do those",
  async (when) => {
    const enqueue = vi.fn();
    setSnackbarProvider({ enqueue, close() {} });
    const save = (staves: string) =>
      storeFreePracticeConfiguration(visit({ staves: storedStavesOf(staves) }).configuration, "Groove");
    await save("2/4: 2");
    const known = (await getLocalData(KIV, getState(KIV)))[3]!;
    await merge(3, known, KIV);
    const { uid } = getLastSavedOrLoaded()!;
    const [[theirs], [ours]] = storedStavesOf("2/4: 4 4", "2/4: 8 8 4") as [[string], [string]];
    const news = { [`free_practice_${uid}_staff_0_0`]: theirs, free_practice_configurations_lastSave: "9000000000000" };
    const receive = () => merge(3, { ...known, ...news, dataUID: "171" }, KIV);

    if (when === "before") await receive();
    await save("2/4: 8 8 4");
    if (when === "after") await receive();
    const rows = await getUserContentDatabase().freePracticeTable.toArray();
    const records = rows.map(({ data }) => JSON.parse(decodeBase64(data)) as { name: string; staff_0_0: string });
    expect(Object.fromEntries(records.map(({ name, staff_0_0 }) => [name, staff_0_0]))).toEqual({
      Groove: theirs,
      "Groove (2)": ours,
    });
    expect(getLastSavedOrLoaded()!.name).toBe("Groove (2)");
    expect(enqueue).toHaveBeenCalledTimes(when === "after" ? 1 : 0);
  },
);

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
  const changes = { free_practice_configurations_changes: expect.stringContaining("since") as string };
  expect((await readSlots(KIV))[3]).toEqual({ ...cloud, ...changes, free_practice_5_loop: true });

  await freePracticeTable.put({ id: "kiv-5", data: "?" });
  await expect(getLocalData(KIV, getState(KIV))).rejects.toThrow("not there");
  await merge(3, cloud, KIV);
  expect(await readRecord()).toEqual({ name: "Bolero", staff_0_0: "e30=" });
});
