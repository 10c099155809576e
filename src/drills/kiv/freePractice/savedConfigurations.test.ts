import "fake-indexeddb/auto";
import { beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../../../core/AppId";
import { ErrorHandler } from "../../../core/errors/ErrorHandler";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { setCloudSyncStarter } from "../../../core/stores/cloudMarks";
import { createCloudSlotState } from "../../../core/stores/CloudSyncState";
import { decodeBase64, encodeBase64 } from "../../../core/utils/base64";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { getUserContentDatabase } from "../../custom/UserContentDatabase";
import { completeConfig, restoreFreePracticeConfig, toStoredForm } from "./FreePracticeConfiguration";
import { storedStavesOf, visit } from "./freePracticeForTests";
import {
  deleteFreePracticeConfigurations,
  listSavedConfigurations,
  loadSavedFreePracticeConfiguration,
  storeFreePracticeConfiguration,
} from "./savedConfigurations";

const store = getAppDataStore(AppId.KIV);
const table = getUserContentDatabase().freePracticeTable;
const getNames = () => listSavedConfigurations().map(({ name }) => name);

async function save(name: string, { configuration } = visit()): Promise<string> {
  // A uid is made of the time.
  vi.setSystemTime(Date.now() + 1000);
  await storeFreePracticeConfiguration(configuration, name);
  return store.getState().lastSavedOrLoadedFreePractice!;
}

beforeEach(async () => {
  store.dispatch({ type: "ClearAllData" });
  await table.clear();
});

test("a record has the keys that other devices read, and loads as it was saved", async () => {
  const staves = storedStavesOf("2/4: 2 | 4 4 | 4 4r | 2");
  const run = visit({ staves, twoVoices: true, loop: false, countOff: true, instrument2Volume: 0.25 });
  const uid = await save("Clave ♩", run);
  const record = JSON.parse(decodeBase64((await table.get(`kiv-${uid}`))!.data)) as object;
  expect(Object.keys(record).join(" ")).toBe(
    "name tempo two_voices loop swing_eighths multiple_time_signatures count_off abbreviated_count_off " +
      "metronome instrument instrument1 instrument2 metronome_volume instrument_volume instrument1_volume " +
      "instrument2_volume staff_0_0 staff_0_1 staff_0_2 staff_0_3",
  );
  visit();
  await loadSavedFreePracticeConfiguration(uid);
  expect(toStoredForm(restoreFreePracticeConfig())).toEqual(toStoredForm(run.configuration));
});

test("only the name that was used last overwrites", async () => {
  for (const name of ["a", "a", "b", "a"]) await save(name);
  expect(getNames()).toEqual(["a", "b", "a"]);
  expect(await table.count()).toBe(3);
});

test("deleting takes away record, name and the memory of the last one", async () => {
  const [first, second, third] = [await save("a"), await save("b"), await save("c")];
  await deleteFreePracticeConfigurations([second]);
  expect(store.getState()).toMatchObject({
    savedFreePracticeUids: `${first},${third}`,
    lastSavedOrLoadedFreePractice: third,
  });
  await deleteFreePracticeConfigurations([first, third]);
  const { savedFreePracticeUids, savedFreePracticeNames, lastSavedOrLoadedFreePractice } = store.getState();
  expect([savedFreePracticeUids, savedFreePracticeNames, lastSavedOrLoadedFreePractice]).toEqual(["", {}, undefined]);
  expect(await table.count()).toBe(0);
});

test("a change is marked for the cloud, and is later than one from a fast clock", async () => {
  const tomorrow = Date.now() + 86_400_000;
  store.dispatch({
    type: "OnCloudUpdatedWith",
    change(state) {
      state.cloudSyncState.slots[3] = { ...createCloudSlotState(), dataUID: "sent" };
      state.freePracticeConfigurationsLastSave = tomorrow;
    },
  });
  await save("a");
  expect(store.getState().cloudSyncState.slots[3]!.dataUID).toBe("");
  expect(store.getState().freePracticeConfigurationsLastSave).toBeGreaterThan(tomorrow);
});

test("what the database refuses changes nothing", async () => {
  const uid = await save("a");
  const run = visit();
  const before = store.getState();
  vi.spyOn(table, "put").mockRejectedValue(new Error("The disk is full"));
  vi.spyOn(table, "bulkDelete").mockRejectedValue(new Error("The disk is gone"));
  await expect(save("b", run)).rejects.toThrow("full");
  await expect(deleteFreePracticeConfigurations([uid])).rejects.toThrow("gone");
  expect(store.getState()).toBe(before);
});

test.each(["*", ...["{", "null", "5", "[]"].map(encodeBase64)])(
  "the record %s is not loaded, and the cloud is asked for it",
  async (data) => {
    const startSync = vi.fn();
    setCloudSyncStarter(startSync);
    await table.put({ id: "kiv-1", data });
    const before = store.getState();
    await expect(loadSavedFreePracticeConfiguration("1")).rejects.toBeInstanceOf(Error);
    expect([store.getState(), startSync.mock.calls]).toEqual([before, [[AppId.KIV]]]);
  },
);

test("stored values are brought into their ranges", () => {
  expect(completeConfig({ tempo: 400, metronomeVolume: 1.5, instrumentVolume: -1 })).toMatchObject({
    tempo: 300,
    metronomeVolume: 1,
    instrumentVolume: 0,
  });
  const nonsense = { tempo: "fast", loop: 0, metronome: "kendang_low", instrument: 7, staves: {} };
  expect(completeConfig(nonsense)).toEqual(completeConfig({}));
  expect(completeConfig({})).toMatchObject({ tempo: 66, loop: true, countOff: false, metronome: "classic" });
});

test.each([
  { twoVoices: false, noteCounts: [1, 2, 3] },
  { twoVoices: true, noteCounts: [0, 1, 2, 3] },
])("a damaged bar costs no other bar its voice: %o", ({ twoVoices, noteCounts }) => {
  const onError = vi.spyOn(ErrorHandler, "onError").mockReturnValue();
  const [bars] = storedStavesOf("2/4: 2 | 4 4 | 4 8 8");
  const tooFull = encodeBase64(JSON.stringify({ timeSignature: TimeSignature.TS_2_4, elements: [NoteValue.WHOLE] }));
  const { staves } = visit({ twoVoices, staves: [[tooFull, ...bars!], ["*"]] }).configuration;
  expect(staves.map((staff) => staff.getBars().map((bar) => bar.getNumberOfNonSilentNoteValues()))).toEqual([
    noteCounts,
  ]);
  expect(onError).toHaveBeenCalledTimes(2);
});
