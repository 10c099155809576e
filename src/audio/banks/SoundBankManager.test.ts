import "fake-indexeddb/auto";
import { beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { ClassicSoundBank } from "../../core/ClassicSoundBank";
import { DataStore } from "../../core/stores/DataStore";
import * as snacks from "../../core/snacks";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { SoundBankManagerStatus } from "../../core/SoundBankManagerStatus";
import { TransientStore } from "../../core/stores/TransientStore";
import * as texts from "../../core/texts/getString";
import * as time from "../../core/utils/time";
import { drawnSoundBanks, getCurrentSoundBank } from "../currentSoundBank";
import { AudioFileLocation } from "../mixer/AudioFileLocation";
import { AudioFileType } from "../mixer/AudioFileType";
import { AudioSource } from "../mixer/AudioSource";
import { AudioSourceLoadingTask } from "../mixer/AudioSourceLoadingTask";
import { ChannelConfiguration } from "../mixer/ChannelConfiguration";
import { LoadMode } from "../mixer/LoadMode";
import { ClassicSoundBanks } from "./ClassicSoundBanks";
import { generatorFiles } from "./generatorFiles";
import { SoundBankManager } from "./SoundBankManager";
import { SoundBankStorage } from "./SoundBankStorage";

const { Initializing, DownloadingCoreSoundBank, DownloadingAdditionalSoundBank, Ready } = SoundBankManagerStatus;
const { Strings, StringsPizzicato } = ClassicSoundBank;
const filesOfTheFirstStart = 126 + 60;

const sound = "RIFF\0\0\0\0WAVE";
/** Undefined, here and below: there is no such file. */
let answer: (url: string) => string | undefined;
let mark: string | undefined;
let progress: string | undefined;
let fetched: string[];
/** Runs while the manager waits. */
let onWait: () => void;

beforeEach(async () => {
  answer = () => sound;
  mark = "a1";
  progress = undefined;
  fetched = [];
  const respond = (text?: string) => new Response(text, { status: text === undefined ? 404 : 200 });
  vi.stubGlobal("fetch", async (url: string) => {
    if (url.endsWith(generatorFiles.mark)) return respond(mark);
    if (url.endsWith(generatorFiles.progress)) return respond(progress);
    fetched.push(url);
    return respond(answer(url));
  });
  onWait = () => {};
  vi.spyOn(time, "sleep").mockImplementation(async () => onWait());
  for (const soundBank of [Strings, StringsPizzicato]) {
    DataStore.dispatch({ type: "DisableAdditionalClassicSoundBank", payload: { soundBank } });
  }
  vi.spyOn(console, "error").mockImplementation(() => {});
  const { classicSoundBankDataTable, rhythmSoundBankDataTable } = SoundBankStorage.getSoundBankDatabase();
  await Promise.all([classicSoundBankDataTable.clear(), rhythmSoundBankDataTable.clear()]);
});

/** Runs until a check has ended, and gives the statuses on the way. */
async function follow(begin: () => unknown): Promise<SoundBankManagerStatus[]> {
  const statuses: SoundBankManagerStatus[] = [];
  const ended = new Promise<void>((resolve) => {
    const stop = TransientStore.subscribe(({ soundBankManagerStatus: status, soundBankManagerDownloadProgress }) => {
      if (status !== statuses.at(-1)) statuses.push(status);
      const isBusy = Object.values(soundBankManagerDownloadProgress).some((bank) => bank.queued || bank.downloading);
      if (status !== SoundBankManagerStatus.Error && (status !== Ready || isBusy)) return;
      stop();
      resolve();
    });
  });
  begin();
  await ended;
  return statuses;
}

const getProgress = () => TransientStore.getState().soundBankManagerDownloadProgress;
const countStored = (bank: ClassicSoundBank) =>
  SoundBankStorage.getSoundBankDatabase()
    .classicSoundBankDataTable.where("id")
    .startsWith(`${ClassicSoundBanks.getCodeName(bank)}_48000`)
    .count();

test("the first start downloads the rhythm banks and the piano, the second finds them", async () => {
  expect(await follow(() => new SoundBankManager())).toEqual([Initializing, DownloadingCoreSoundBank, Ready]);
  expect(new Set(fetched).size).toBe(filesOfTheFirstStart);
  expect(getProgress().global).toMatchObject({ downloaded: filesOfTheFirstStart, percentageEstimate: 1 });
  fetched = [];
  expect(await follow(() => new SoundBankManager())).toEqual([Initializing, Ready]);
  expect(fetched).toEqual([]);
});

test("a sound that has become unreadable closes the drill, and the next check brings it back", async () => {
  await follow(() => new SoundBankManager());
  const id = SoundBankStorage.getClassicSoundBankId(ClassicSoundBank.Piano, 48000, 4, 0);
  await SoundBankStorage.getSoundBankDatabase().classicSoundBankDataTable.put({ id, data: null! });
  const { Mono } = ChannelConfiguration;
  const source = new AudioSource("C", AudioFileType.WAV, AudioFileLocation.ClassicDatatable, id, Mono, 48000, 48000);
  await new AudioSourceLoadingTask(source, LoadMode.Full, 0).run();
  expect(TransientStore.getState()).toMatchObject({
    soundBankManagerStatus: SoundBankManagerStatus.Error,
    soundBanksLackRoom: true,
  });
  fetched = [];
  await follow(() => new SoundBankManager());
  expect(fetched).toEqual([ClassicSoundBanks.getFileURL(ClassicSoundBank.Piano, 48000, 4, 0)]);
});

test("a log-in page in place of a sound is not kept, and the next try goes on from there", async () => {
  answer = () => (fetched.length > 100 ? "<title>Hotel Wi-Fi</title>" : sound);
  expect((await follow(() => new SoundBankManager())).at(-1)).toBe(SoundBankManagerStatus.Error);
  answer = () => sound;
  fetched = [];
  expect((await follow(() => new SoundBankManager())).at(-1)).toBe(Ready);
  expect(fetched.length).toBe(filesOfTheFirstStart - 100);
});

test("a disk that takes no more sounds is told from a server that gives none", async () => {
  const put = vi.spyOn(IDBObjectStore.prototype, "put").mockImplementation(() => {
    throw new DOMException("Encountered full disk", "QuotaExceededError");
  });
  const displaySnack = vi.spyOn(snacks, "displaySnack");
  const findReason = async () => {
    expect((await follow(() => new SoundBankManager())).at(-1)).toBe(SoundBankManagerStatus.Error);
    return [TransientStore.getState().soundBanksLackRoom, displaySnack.mock.lastCall![0]];
  };
  expect(await findReason()).toEqual([true, expect.stringContaining("disk")]);
  put.mockRestore();
  answer = () => undefined;
  expect(await findReason()).toEqual([false, "Error initializing sound bank data"]);
});

test("a bank that is enabled comes, and one that is disabled goes with its files and its place in the settings", async () => {
  let manager!: SoundBankManager;
  await follow(() => (manager = new SoundBankManager()));
  const download = follow(() => {
    manager.enableClassicSoundBank(Strings);
    manager.enableClassicSoundBank(StringsPizzicato);
  });
  expect(getProgress()[StringsPizzicato]).toMatchObject({ downloaded: -1, queued: true });
  expect(await download).toEqual([Ready, DownloadingAdditionalSoundBank, Ready]);
  expect(await Promise.all([Strings, StringsPizzicato].map(countStored))).toEqual([60, 60]);

  for (const app of [AppId.ZAV, AppId.YOSK] as const) {
    const value = app === AppId.ZAV ? Strings : StringsPizzicato;
    SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "soundBank", value } });
  }
  manager.disableClassicSoundBank(Strings);
  expect(await Promise.all([Strings, StringsPizzicato].map(countStored))).toEqual([0, 60]);
  expect(DataStore.getState().additionalClassicSoundBanksEnabled).toEqual([StringsPizzicato]);
  const { zav, yosk } = SettingsStore.getState();
  expect([zav.soundBank, yosk.soundBank]).toEqual([ClassicSoundBank.Piano, StringsPizzicato]);
});

test("disabling a bank ends its download and leaves nothing behind", async () => {
  let manager!: SoundBankManager;
  await follow(() => (manager = new SoundBankManager()));
  answer = (url) => {
    // While this very file is on its way.
    if (url.includes("4_0")) manager.disableClassicSoundBank(Strings);
    return sound;
  };
  fetched = [];
  await follow(() => manager.enableClassicSoundBank(Strings));
  expect(fetched.length).toBe(25);
  expect(await countStored(Strings)).toBe(0);
  expect(getProgress()[Strings]).toMatchObject({ downloaded: -1, downloading: false, queued: false });
});

test.each([
  { server: "has the sounds of another generator", newMark: "b2", files: filesOfTheFirstStart },
  { server: "cannot be reached", newMark: undefined, files: 0 },
  { server: "is hidden by a log-in page", newMark: "<title>Hotel Wi-Fi</title>", files: 0 },
])("when the server $server, $files files are fetched anew", async ({ newMark, files }) => {
  await follow(() => new SoundBankManager());
  mark = newMark;
  fetched = [];
  expect((await follow(() => new SoundBankManager())).at(-1)).toBe(Ready);
  expect(fetched.length).toBe(files);
});

test.each([
  { bank: "is made after a long time", generator: "works", seconds: 200, stored: 60, isTold: false },
  { bank: "is never finished", generator: "hangs", seconds: 200, stored: 24, isTold: true },
  { bank: "is disabled meanwhile", generator: "works", seconds: 200, stored: 0, isTold: false },
  { bank: "cannot be had for a moment", generator: "has ended", seconds: 8, stored: 60, isTold: false },
])("a bank that lacks a file and $bank closes no drill", async ({ bank, generator, seconds, stored, isTold }) => {
  let manager!: SoundBankManager;
  await follow(() => (manager = new SoundBankManager()));
  answer = (url) => (url.includes("4_0") ? undefined : sound);
  if (generator !== "has ended") progress = "0";
  let waits = 0;
  onWait = () => {
    waits++;
    if (generator === "works") progress = String(waits);
    if (waits < seconds) return;
    if (bank === "is disabled meanwhile") manager.disableClassicSoundBank(Strings);
    else answer = () => sound;
  };
  const displaySnack = vi.spyOn(snacks, "displaySimpleSnack");
  const app = AppId.ZAV;
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "soundBank", value: Strings } });
  const statuses = await follow(() => manager.enableClassicSoundBank(Strings));
  expect(statuses).not.toContain(SoundBankManagerStatus.Error);
  expect(await countStored(Strings)).toBe(stored);
  expect(getCurrentSoundBank(app)).toBe(stored === 60 ? Strings : ClassicSoundBank.Piano);
  expect(displaySnack.mock.calls.length).toBe(Number(isTold));
});

test.each([
  { cause: "missing" },
  { cause: "no_answer" },
  { cause: "disk_full", failure: new DOMException("", "QuotaExceededError") },
  { cause: "disk_full", failure: new DOMException("Failed to write blobs (IOError)", "DataError") },
  { cause: "not_saved", failure: new DOMException("", "UnknownError") },
])("a bank that is not complete ($cause) keeps its files and its users, and comes at the next start", async (row) => {
  let manager!: SoundBankManager;
  await follow(() => (manager = new SoundBankManager()));
  const app = AppId.ZAV;
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "soundBank", value: Strings } });
  const formatString = vi.spyOn(texts, "formatString");
  const isLate = (name: string) => name.includes("4_0");
  const put = Reflect.get(IDBObjectStore.prototype, "put") as (sound: unknown) => IDBRequest<IDBValidKey>;
  const saving = vi.spyOn(IDBObjectStore.prototype, "put").mockImplementation(function (this: IDBObjectStore, sound) {
    if (row.failure && isLate(sound.id)) throw row.failure;
    return put.call(this, sound);
  });
  if (!row.failure) answer = (url) => (isLate(url) ? undefined : sound);
  if (row.cause === "no_answer") mark = undefined;
  await follow(() => manager.enableClassicSoundBank(Strings));
  expect(formatString.mock.lastCall![2]).toMatchObject({ cause: `sound_bank_cause_${row.cause}` });
  expect(getCurrentSoundBank(app)).toBe(ClassicSoundBank.Piano);

  saving.mockRestore();
  answer = () => sound;
  mark = "a1";
  fetched = [];
  await follow(() => new SoundBankManager());
  expect(fetched.length).toBe(60 - 24);
  expect(getCurrentSoundBank(app)).toBe(Strings);
});

test("a bank that was on its way when the window closed is finished at the next start", async () => {
  let manager!: SoundBankManager;
  await follow(() => (manager = new SoundBankManager()));
  answer = (url) => (url.includes("4_0") ? undefined : sound);
  progress = "0";
  await new Promise<void>((onClosed) => {
    vi.mocked(time.sleep).mockImplementation(() => new Promise(() => onClosed()));
    manager.enableClassicSoundBank(Strings);
  });
  answer = () => sound;
  fetched = [];
  expect(await follow(() => new SoundBankManager())).toEqual([Initializing, DownloadingAdditionalSoundBank, Ready]);
  expect(fetched.length).toBe(60 - 24);
});

test("a bank that chance has drawn is no longer played once it is deleted", async () => {
  const app = AppId.ZAV;
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "soundBank", value: ClassicSoundBank.Random } });
  drawnSoundBanks[app] = Strings;
  await follow(() => new SoundBankManager().disableClassicSoundBank(Strings));
  expect(getCurrentSoundBank(app)).toBe(ClassicSoundBank.Piano);
});
