import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { setSnackbarProvider, type Snack } from "../../core/snacks";
import { Achievement } from "./Achievement";
import { showAchievementUnlockToast } from "./showAchievementUnlockToast";

let shown: [afterMs: number, title: string | undefined][];
const window = { enqueue: ({ achievement }: Snack) => shown.push([Date.now(), achievement?.title]), close: () => {} };

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  vi.stubGlobal("fetch", async () => new Response("", { status: 404 }));
  vi.spyOn(console, "error").mockImplementation(() => {});
  shown = [];
});

afterEach(() => {
  setSnackbarProvider(undefined);
  vi.useRealTimers();
});

test("achievements unlocked together are shown one after the other, with or without their pictures", async () => {
  setSnackbarProvider(window);
  for (const id of [Achievement.Practice, Achievement.EasyRider, Achievement.TooEasy]) {
    showAchievementUnlockToast(AppId.ZAV, id);
  }
  await vi.runAllTimersAsync();
  expect(shown).toEqual([
    [0, "achievement_practice_title"],
    [1000, "achievement_easy_rider_title"],
    [2000, "achievement_too_easy_title"],
  ]);
});

test.each([
  { windowAfterMs: 700, count: 1 },
  { windowAfterMs: 1500, count: 0 },
])("a window that comes after $windowAfterMs ms shows $count", async ({ windowAfterMs, count }) => {
  setTimeout(() => setSnackbarProvider(window), windowAfterMs);
  showAchievementUnlockToast(AppId.ZAV, Achievement.Practice);
  await vi.runAllTimersAsync();
  expect(shown).toHaveLength(count);
});
