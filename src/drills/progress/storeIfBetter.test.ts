import i18next from "i18next";
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { allApps, AppId } from "../../core/AppId";
import { createCloudSlotState } from "../../core/stores/CloudSyncState";
import { createDrillStats, type DrillStats } from "../../core/stores/DrillStats";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { setSnackbarProvider, type Snack } from "../../core/snacks";
import { Achievement } from "../achievements/Achievement";
import { Achievements } from "../achievements/Achievements";
import { ArcadeDrill } from "../ArcadeDrill";
import { ClassicModeDrill } from "../ClassicModeDrill";
import * as classicNumbering from "../classicNumbering";
import { EasyDrill } from "../EasyDrill";
import * as classicProgress from "./classicProgress";
import * as easyProgress from "./easyProgress";

const { ZAV, KIV, YOSK } = AppId;
const nowMs = 1_700_000_000_000;
let announcements: string[] = [];

beforeAll(async () => {
  const dialogs = {
    toast_level_unlocked: "level {$level}",
    toast_level_chapter_unlocked: "chapter {$level}.{$chapter}",
    toast_chapter_unlocked: "easy chapter {$chapter}",
  };
  await i18next.init({ lng: "en", resources: { en: { "zav-strings_dialogs": dialogs } } });
});

beforeEach(() => {
  vi.useFakeTimers({ now: nowMs });
  vi.stubGlobal("fetch", async () => new Response(""));
  for (const app of allApps) getAppDataStore(app).dispatch({ type: "ClearAllData" });
  announcements = [];
  const enqueue = ({ text, achievement }: Snack) => {
    if (!achievement) announcements.push(`${text} after ${Date.now() - nowMs} ms`);
    return 1;
  };
  setSnackbarProvider({ enqueue, close: () => {} });
});

afterEach(async () => {
  await vi.runAllTimersAsync();
  vi.useRealTimers();
});

const getState = (app: AppId) => getAppDataStore(app).getState();

/** A run that is worth a hundred points for each star, unless it says otherwise. */
function play(
  drill: ClassicModeDrill | EasyDrill | ArcadeDrill,
  stars: number,
  run: Partial<DrillStats> = {},
): boolean {
  const answers = { numberOfQuestions: 10, numberOfCorrectQuestions: 9, averageResponseTime: 3000 };
  const stats = { ...createDrillStats(drill.app), ...answers, stars, score: stars * 100, ...run };
  return drill.storeStatsOnlyIfBetter(drill.getState(), stats, nowMs);
}

function playChapter(app: AppId, level: number, chapter: number, stars: number): void {
  for (let drill = 1; drill <= classicNumbering.getNumberOfDrills(app, level, chapter); drill++) {
    play(new ClassicModeDrill(app, level, chapter, drill), stars);
  }
}

test.each([
  { run: "more points", score: 301, averageResponseTime: 9000, isStored: true },
  { run: "the same points in less time", score: 300, averageResponseTime: 2999, isStored: true },
  { run: "exactly the same", score: 300, averageResponseTime: 3000, isStored: false },
  { run: "fewer points in less time", score: 299, averageResponseTime: 100, isStored: false },
])("$run: stored is $isStored", ({ run: _run, isStored, ...result }) => {
  for (const drill of [new ClassicModeDrill(KIV, 10101), new EasyDrill(11), new ArcadeDrill(YOSK, 19)]) {
    expect(drill.hasBeenCompletedAtLeastOnce()).toBe(false);
    play(drill, 3);
    expect(drill.hasBeenCompletedAtLeastOnce()).toBe(true);
    expect(play(drill, 3, result)).toBe(isStored);
    expect(drill.getState()).toMatchObject(isStored ? result : { score: 300, averageResponseTime: 3000 });
  }
});

test("a first run without a point leaves the drill as it was", () => {
  const drill = new ClassicModeDrill(ZAV, 111);
  expect(play(drill, 1, { score: 0, averageResponseTime: 0 })).toBe(false);
  expect(drill.hasBeenCompletedAtLeastOnce()).toBe(false);
});

test("a chapter is done with three stars in every drill, and its score adds up to the top", () => {
  playChapter(ZAV, 1, 1, 2);
  const before = getState(ZAV);
  expect(classicProgress.getChapterScore(ZAV, 1, 1)).toBe(800);
  expect(classicProgress.getChapterCompletionPercentage(ZAV, 1, 1)).toBe(0);
  play(new ClassicModeDrill(ZAV, 111), 3);
  play(new ClassicModeDrill(ZAV, 112), 5);
  play(new ClassicModeDrill(ZAV, 211), 4);
  expect(classicProgress.getChapterCompletionPercentage(ZAV, 1, 1)).toBe(50);
  expect(classicProgress.getChapter5StarsCompletionPercentage(ZAV, 1, 1)).toBe(25);
  // 2 and 1 of 38 drills: never rounded up.
  expect(classicProgress.getLevelCompletionPercentage(ZAV, 1)).toBe(5);
  expect(classicProgress.getLevel5StarsCompletionPercentage(ZAV, 1)).toBe(2);
  expect(classicProgress.getLevelScore(ZAV, 1)).toBe(1200);
  expect(classicProgress.getGlobalScore(ZAV)).toBe(1600);
  expect(getAppDataStore(ZAV).getState().classicModeState.lastUpdated).toBe(nowMs);
  expect(classicProgress.getChapterScore(ZAV, 1, 1, before.classicModeState)).toBe(800);
});

test("the last drill of a level opens the next level and says so once, when the result has been seen", async () => {
  playChapter(ZAV, 1, 7, 3);
  expect(classicProgress.isLevelUnlocked(ZAV, 2)).toBe(true);
  playChapter(ZAV, 1, 7, 5);
  await vi.runAllTimersAsync();
  expect(announcements).toEqual(["level 2 after 3000 ms"]);
});

test("chapters inside a level and in the easy mode open one after the other", async () => {
  playChapter(ZAV, 2, 8, 2);
  playChapter(ZAV, 2, 3, 3);
  for (const drill of [11, 12, 13]) play(new EasyDrill(drill), 3);
  expect(classicProgress.isChapterUnlocked(ZAV, 2, 4)).toBe(true);
  expect(classicProgress.isChapterUnlocked(ZAV, 3, 1)).toBe(false);
  expect(easyProgress.isChapterUnlocked(2)).toBe(true);
  expect(easyProgress.isChapterUnlocked(3)).toBe(false);
  await vi.runAllTimersAsync();
  expect(announcements).toEqual(["chapter 2.4 after 3000 ms", "easy chapter 2 after 3000 ms"]);
});

test("whoever is free to play everything hears of no openings, nor does anybody in the other apps", async () => {
  const setFreeProgression = (value: boolean) =>
    SettingsStore.dispatch({ type: "SetValue", payload: { app: ZAV, key: "freeProgression", value } });
  setFreeProgression(true);
  for (const app of allApps) playChapter(app, 1, 1, 3);
  await vi.runAllTimersAsync();
  setFreeProgression(false);
  expect(announcements).toEqual([]);
  expect(allApps.map((app) => classicProgress.isChapterUnlocked(app, 1, 2))).toEqual([true, true, true]);
});

test("the end of a mode is announced once", async () => {
  for (let drill: EasyDrill | undefined = new EasyDrill(11); drill; drill = drill.getNextDrill()) play(drill, 3);
  play(new EasyDrill(125), 5);
  await vi.runAllTimersAsync();
  expect(announcements.filter((text) => text.startsWith("toast"))).toEqual(["toast_easy_finished after 3000 ms"]);
  expect(getState(ZAV).achievementsState[Achievement.EasyRider]?.status).toBe(100);
});

test("a result goes to the cloud and to the leaderboards that show it", () => {
  for (const app of allApps) {
    const slot = { ...createCloudSlotState(), dataUID: "170" };
    getAppDataStore(app).dispatch({
      type: "OnCloudUpdatedWith",
      change: (state) => void (state.cloudSyncState.slots[1] = slot),
    });
    play(new ClassicModeDrill(app, 1, 1, 1), 3);
    play(new ArcadeDrill(app, 2), 0, { score: 900 });
    expect(getState(app).cloudSyncState.slots[1]?.dataUID).toBe("");
    expect(getState(app).arcadeModeState).toMatchObject({ score: 900, scoresShouldBeUploaded: true });
    // The leaderboards of the classic levels are Zavelin's.
    expect(getState(app).classicModeState.levels[1]?.scoresShouldBeUploaded).toBe(app === ZAV);
  }
});

const { EveryJourneyHasABeginning, ToErrIsHumanImNot, Pistrello, AcrobatReader, TownScribe, IHearVoices, SwissClock } =
  Achievement;
const perfect = { numberOfCorrectQuestions: 10 };

test.each([
  { app: ZAV, drill: 111, run: { timeBonus: 1999 }, earned: [] },
  { app: ZAV, drill: 111, run: { timeBonus: 2000, ...perfect }, earned: [ToErrIsHumanImNot, Pistrello] },
  { app: YOSK, drill: 10101, run: { timeBonus: 1200 }, earned: [Pistrello] },
  { app: KIV, drill: 10101, run: { averageResponseTime: 61, ...perfect }, earned: [] },
  { app: KIV, drill: 10102, run: { averageResponseTime: 60, ...perfect }, earned: [AcrobatReader, SwissClock] },
  { app: KIV, drill: 10103, run: { averageResponseTime: 2000, stars: 3 }, earned: [Pistrello] },
  { app: KIV, drill: 10103, run: { averageResponseTime: 2001, ...perfect }, earned: [TownScribe] },
  { app: KIV, drill: 10103, run: { averageResponseTime: 50, stars: 2 }, earned: [] },
  { app: KIV, drill: 11101, run: perfect, earned: [IHearVoices] },
])("$app $drill with $run earns $earned", ({ app, drill, run, earned }) => {
  play(new ClassicModeDrill(app, drill), 3, run);
  const { achievementsState } = getState(app);
  const unlocked = Achievements.getAchievementIds(app).filter((id) =>
    Achievements.isAchievementUnlockedInState(app, achievementsState, id),
  );
  expect(unlocked).toEqual([EveryJourneyHasABeginning, ...earned]);
});

test("a run that is not the best one earns its achievements too, if it has a point", () => {
  const drill = new ClassicModeDrill(ZAV, 111);
  const isPerfectTold = () => ToErrIsHumanImNot in getState(ZAV).achievementsState;
  play(drill, 5, { timeBonus: 1500 });
  expect(play(drill, 5, { score: 0, numberOfQuestions: 0, numberOfCorrectQuestions: 0 })).toBe(false);
  expect(isPerfectTold()).toBe(false);
  expect(play(drill, 4, perfect)).toBe(false);
  expect(isPerfectTold()).toBe(true);
});

test("achievements follow what has been completed, by level, by clef and in all", () => {
  playChapter(KIV, 4, 6, 5);
  expect(getState(KIV).achievementsState).toMatchObject({
    [Achievement.EveryChapterHasAnEnding]: { status: 1, lastUpdated: nowMs / 1000 },
    [Achievement.PerfectionIsOfThisWorld]: { status: 1 },
    [Achievement.Level4Master]: { status: 12 },
    [Achievement.WhereIsTheChallenge]: { status: 12 },
    [Achievement.RhythmMaster]: { status: 1 },
  });
  playChapter(YOSK, 2, 4, 5);
  playChapter(YOSK, 2, 8, 3);
  const clefs = getState(YOSK).achievementsState;
  expect(clefs[Achievement.ClassicCocktailApprentice]?.status).toBe(100);
  expect(clefs[Achievement.ClassicCocktailMaster]?.status).toBe(33);
  expect(clefs[Achievement.UsualSuspects]?.status).toBe(2);
  expect(clefs).not.toHaveProperty(Achievement.AltoClefApprentice);
  expect(clefs).not.toHaveProperty(Achievement.ThatsAllINeedToKnow);
});
