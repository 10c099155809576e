// @vitest-environment jsdom
import { IDBFactory } from "fake-indexeddb";
import { beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../AppId";
import { localStoreKey } from "../build";
import { Language } from "../texts/Language";
import { encrypt } from "../utils/cipher";
import type { User } from "./User";

/** Stores are made when their file loads, so importing it anew is the next start of the page. */
const restart = () => vi.resetModules();

beforeEach(() => {
  restart();
  localStorage.clear();
});

const ada = { uid: 7, name: "Ada", authToken: "let-me-in" } as User;

test("results come back after a restart and cannot be read in the entry", async () => {
  const first = await import("./AppDataStore");
  first.getAppDataStore(AppId.ZAV).dispatch({ type: "SetLastDrill", payload: { value: 113 } });
  expect(localStorage.getItem("zavAppData")).not.toContain("lastDrill");

  restart();
  const next = await import("./AppDataStore");
  expect(next.getAppDataStore(AppId.ZAV).getState().lastDrill).toBe(113);
  expect(next.getAppDataStore(AppId.YOSK).getState().lastDrill).toBe(0);
});

test("old settings gain what has come since and keep the user's choices", async () => {
  const state = { general: { language: Language.French }, zav: { freeProgression: true }, kiv: { stereoSound: false } };
  localStorage.setItem("settings", JSON.stringify({ state, version: 1 }));
  const { SettingsStore } = await import("./SettingsStore");
  const defaults = await import("./settingsDefaults");
  expect(SettingsStore.getState()).toEqual({
    general: { ...defaults.generalSettingsDefaults, language: Language.French },
    zav: { ...defaults.zavSettingsDefaults, freeProgression: true },
    yosk: defaults.yoskSettingsDefaults,
    kiv: { ...defaults.kivSettingsDefaults, stereoSound: false },
  });
  expect(JSON.parse(localStorage.getItem("settings")!).version).toBe(2);
});

test.each([
  { name: "data", text: '{"version":1,"state":"torn"}' },
  { name: "settings", text: '{"state":{"general":' },
  { name: "settings", text: '{"state":{"general":null},"version":2}' },
  { name: "settings", text: '{"state":{"yosk":{"excludedMIDIInputs":{}}},"version":2}' },
  { name: "settings", text: "null" },
])("a damaged entry $text is reported and kept until the user sets it aside", async ({ name, text }) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  localStorage.setItem(name, text);
  const { DataStore } = await import("./DataStore");
  const { SettingsStore } = await import("./SettingsStore");
  const { StorePersistence } = await import("./StorePersistence");
  const { TransientStore } = await import("./TransientStore");
  await vi.waitFor(() => expect(TransientStore.getState().fatalError?.fatal).toBe(true));

  const changeBoth = () => {
    DataStore.dispatch({ type: "SetUser", payload: { user: { ...ada } } });
    SettingsStore.dispatch({ type: "SetValue", payload: { key: "language", value: 3 } });
  };
  changeBoth();
  expect(localStorage.getItem(name)).toBe(text);

  expect(StorePersistence.hasDamagedEntries()).toBe(true);
  StorePersistence.setDamagedEntriesAside(1000);
  expect(StorePersistence.hasDamagedEntries()).toBe(false);
  expect(localStorage.getItem(`${name}-damaged-1000`)).toBe(text);

  restart();
  const next = await import("./DataStore");
  next.DataStore.dispatch({ type: "SetUser", payload: { user: ada } });
  restart();
  expect((await import("./DataStore")).DataStore.getState().user.name).toBe("Ada");
});

test.each([
  { damage: "torn", text: '{"version":1,"sta' },
  { damage: "emptied", text: "" },
  { damage: "gone", text: undefined },
  {
    damage: "of the wrong shape",
    text: JSON.stringify({ version: 1, state: encrypt('{"user":null}', localStoreKey) }),
  },
])("an entry that is $damage comes back from the journal, and outlives its end too", async ({ text }) => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  vi.stubGlobal("indexedDB", new IDBFactory());
  (await import("./DataStore")).DataStore.dispatch({ type: "SetUser", payload: { user: ada } });
  if (text === undefined) localStorage.clear();
  else localStorage.setItem("data", text);

  restart();
  const second = await import("./DataStore");
  expect(second.DataStore.getState().user).toEqual(ada);
  expect((await import("./StorePersistence")).StorePersistence.hasDamagedEntries()).toBe(false);

  restart();
  vi.stubGlobal("indexedDB", new IDBFactory());
  expect((await import("./DataStore")).DataStore.getState().user).toEqual(ada);
});

test.each([77, "de", null])("the stored language %s gives way to one that has texts", async (language) => {
  const state = { general: { language, theme: 1 }, kiv: { metronomeVolumeModifier: null, stereoSound: false } };
  localStorage.setItem("settings", JSON.stringify({ state, version: 2 }));
  const { general, kiv } = (await import("./SettingsStore")).SettingsStore.getState();
  expect(general).toMatchObject({ language: Language.English, theme: 1 });
  expect(kiv).toMatchObject({ metronomeVolumeModifier: 1, stereoSound: false });
});

test("a full disk is told to the user at every change, and does not stop whoever makes them", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(Storage.prototype, "setItem").mockImplementation(() => {
    throw new DOMException("full", "QuotaExceededError");
  });
  const enqueue = vi.fn(() => 1);
  const { setSnackbarProvider } = await import("../snacks");
  setSnackbarProvider({ enqueue, close: () => {} });
  const { DataStore } = await import("./DataStore");
  for (const latency of [4, 5]) DataStore.dispatch({ type: "SetAudioLatency", payload: { latency } });
  expect(DataStore.getState().audioLatency).toBe(5);
  expect(enqueue).toHaveBeenCalledTimes(2);
});

test("a second tab says that it is one, and leaves the user and the results to the first", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const first = await import("./DataStore");
  first.DataStore.dispatch({ type: "SetUser", payload: { user: ada } });
  const stored = Object.entries(localStorage);

  restart();
  vi.stubGlobal("navigator", { locks: { request: async () => Promise.reject(new DOMException("", "TimeoutError")) } });
  const second = await import("./DataStore");
  const { TransientStore } = await import("./TransientStore");
  vi.unstubAllGlobals();
  const explanation = { title: "error_other_tab_title" };
  await vi.waitFor(() => expect(TransientStore.getState().fatalError).toMatchObject({ explanation }));
  second.DataStore.dispatch({ type: "SetAudioLatency", payload: { latency: 5 } });
  expect(Object.entries(localStorage)).toEqual(stored);
});

test("not even a debug build writes the user's token to the console", async () => {
  vi.stubEnv("VITE_BUILD_VERSION", "9");
  const lines: unknown[] = [];
  for (const channel of ["debug", "log", "groupCollapsed"] as const) {
    vi.spyOn(console, channel).mockImplementation((...parts: unknown[]) => void lines.push(parts));
  }
  const first = await import("./DataStore");
  first.DataStore.dispatch({ type: "SetUser", payload: { user: ada } });
  first.DataStore.dispatch({ type: "SetAudioLatency", payload: { latency: 5 } });
  restart();
  const next = await import("./DataStore");
  vi.unstubAllEnvs();

  expect(next.DataStore.getState().user).toEqual(ada);
  expect(JSON.stringify(lines)).toContain("Ada");
  expect(JSON.stringify(lines)).not.toContain(ada.authToken);
});
