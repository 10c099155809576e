import "fake-indexeddb/auto";
import { beforeEach, expect, test, vi } from "vitest";
import { APIHelper } from "../account/sync/APIHelper";
import { AppId } from "../core/AppId";
import { PageAnalytics } from "../core/PageAnalytics";
import { createSoundBankDownloadProgressMap } from "../core/stores/SoundBankDownloadProgress";
import { SoundBankManagerStatus } from "../core/SoundBankManagerStatus";
import { TransientStore } from "../core/stores/TransientStore";
import { App } from "./App";

/** A new entry of the history, told apart by its path. */
const place = (pathname: string, search = "") => ({ pathname, search, key: pathname });

beforeEach(() => {
  // No case is about the texts and sounds that a start loads.
  vi.stubGlobal("fetch", async (url: string) => new Response(url.endsWith(".wav") ? "RIFF    WAVE" : "{}"));
});

test("managers are there after the start and not before, and what was left unsent is sent, then and when the network is back", async () => {
  const sendUnsentPrograms = vi.spyOn(APIHelper.prototype, "sendUnsentPrograms").mockResolvedValue();
  const network = new EventTarget();
  vi.stubGlobal("addEventListener", network.addEventListener.bind(network));
  expect(() => App.getAPIHelper()).toThrow("App.init() must be called before accessing apiHelper");
  expect(() => App.getTranslationHelper()).toThrow("App.init() must be called before accessing translationHelper");
  App.init();
  expect(App.getTranslationHelper().getLocale()).toBe("en");
  await vi.waitFor(() => expect(sendUnsentPrograms).toHaveBeenCalled());
  const sendSoon = vi.spyOn(App.getAPIHelper(), "sendSoon").mockReturnValue();
  network.dispatchEvent(new Event("online"));
  expect(sendSoon).toHaveBeenCalledOnce();
});

test("a new place is counted, remembers its app and brings the account up to date; a redraw does nothing", () => {
  const setCurrentPath = vi.spyOn(PageAnalytics, "setCurrentPath").mockImplementation(() => {});
  const sync = vi.spyOn(App.getAPIHelper(), "launchBackgroundSyncIfNeeded").mockImplementation(() => {});
  expect(App.getLastSelectedApp()).toBe(AppId.ZAV);
  for (let draws = 0; draws < 3; draws++) App.onNewRoute(place("/settings/kivrel", "?auth=s3cret"), "POP");
  expect(App.getLastSelectedApp()).toBe(AppId.KIV);
  expect(setCurrentPath.mock.calls).toEqual([["/settings/kivrel?auth=s3cret"]]);
  expect(sync).toHaveBeenCalledOnce();
  expect(JSON.stringify(App.getCurrentLocation())).not.toContain("s3cret");
});

test("sound banks that could not be had are tried again at the next place", () => {
  const visit = (path: string, status: SoundBankManagerStatus) => {
    const payload = { status, progress: createSoundBankDownloadProgressMap() };
    TransientStore.dispatch({ type: "SetSoundBankManagerStatus", payload });
    App.onNewRoute(place(path), "PUSH");
    return App.getSoundBankManager();
  };
  const first = visit("/zavelin", SoundBankManagerStatus.DownloadingCoreSoundBank);
  const second = visit("/kivrel", SoundBankManagerStatus.Error);
  expect(second).not.toBe(first);
  expect(visit("/yoskel", SoundBankManagerStatus.Ready)).toBe(second);
});

test("a screen learns where the user came from, before and after it has reported itself", () => {
  App.onNewRoute(place("/zavelin"), "PUSH");
  const next = place("/zavelin/customtraining");
  expect(App.getPreviousLocation(next)?.pathname).toBe("/zavelin");
  App.onNewRoute(next, "PUSH");
  expect(App.getPreviousLocation(next)?.pathname).toBe("/zavelin");
});

const programPaths = ["/", "/zavelin", "/program/a1", "/program/a1/chapter/c", "/program/a1/chapter/c/edit"];

test.each([
  { goal: "the program's own screen", pattern: /program\/a1\/?$/, notPattern: /program\/a1/, steps: [-2] },
  { goal: "the first screen outside the program", pattern: /nowhere/, notPattern: /program\/a1/, steps: [-3] },
  { goal: "the oldest entry when nothing fits", pattern: /nowhere/, notPattern: undefined, steps: [-4] },
  { goal: "nowhere from the only entry", pattern: /nowhere/, notPattern: undefined, steps: [], paths: ["/about"] },
])("goes back to $goal", ({ pattern, notPattern, steps, paths = programPaths }) => {
  // An unknown entry that is popped to begins a new history.
  for (const [index, path] of paths.entries()) App.onNewRoute(place(path), index === 0 ? "POP" : "PUSH");
  const taken: number[] = [];
  App.navigateBackUntilMatchingOrNotMatching((step) => taken.push(step), pattern, notPattern);
  expect(taken).toEqual(steps);
});
