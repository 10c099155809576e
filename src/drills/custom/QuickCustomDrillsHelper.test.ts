import "fake-indexeddb/auto";
import { beforeEach, expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { Log } from "../../core/errors/Log";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { setCloudSyncStarter } from "../../core/stores/cloudMarks";
import { createCloudSlotState } from "../../core/stores/CloudSyncState";
import { CustomDrill } from "./CustomDrill";
import { loadQuickCustomDrills } from "./loadQuickCustomDrills";
import { QuickCustomDrillsHelper as drills } from "./QuickCustomDrillsHelper";
import {
  deleteQuickCustomDrillString,
  getQuickCustomDrillStrings,
  storeQuickCustomDrillString,
} from "./quickCustomDrillStrings";
import { getUserContentDatabase } from "./UserContentDatabase";

const app = AppId.ZAV;
const store = getAppDataStore(app);
const table = getUserContentDatabase().quickCustomDrillTable;
const named = (name: string) => new CustomDrill(app, `2|customName=${name}`);
const getList = () => drills.getQuickCustomDrills(app).join("");

beforeEach(async () => {
  vi.spyOn(Log, "W").mockReturnValue();
  vi.spyOn(ErrorHandler, "onError").mockReturnValue();
  store.dispatch({ type: "ClearAllData" });
  await table.clear();
  for (const uid of "ABCD") await drills.save(app, named(uid), uid);
});

test.each([
  { moved: "AC", after: "B", list: "BACD" },
  { moved: "B", after: "B", list: "ABCD" },
  { moved: "AB", after: undefined, list: "CDAB" },
  { moved: "D", after: "gone", list: "DABC" },
  { moved: "XD", after: "A", list: "ADBC" },
])("moving $moved behind $after gives $list", ({ moved, after, list }) => {
  drills.moveAfter(app, moved.split(""), after);
  expect(getList()).toBe(list);
});

test("deleted drills come back in their places and with their settings", async () => {
  const deleted = await drills.delete(app, ["D", "B", "gone"]);
  expect([getList(), await table.count()]).toEqual(["AC", 2]);
  await drills.undoDeletion(app, deleted);
  await drills.undoDeletion(app, deleted);
  expect(getList()).toBe("ABCD");
  expect((await drills.getQuickCustomDrill(app, "D")).getCustomName()).toBe("D");
});

test("an undo leaves a drill alone that a sync has brought back meanwhile", async () => {
  const deleted = await drills.delete(app, ["A", "B"]);
  await drills.save(app, named("B, changed"), "B");
  await drills.undoDeletion(app, deleted);
  expect(getList()).toBe("ACDB");
  expect((await drills.getQuickCustomDrill(app, "B")).getCustomName()).toBe("B, changed");
});

test("changes that are made at the same time are both kept", async () => {
  const rename = drills.change(app, "A", (drill) => {
    drill.setCustomName("Thirds");
    return drill;
  });
  const score = drills.change(app, "A", (drill) => {
    drill.setProperty("score", 5);
    return drill;
  });
  await Promise.all([rename, score]);
  expect((await drills.getQuickCustomDrill(app, "A")).getString()).toBe("2|score=5|customName=Thirds");
});

test("hundreds of drills that arrive in one millisecond each get a uid of their own", async () => {
  vi.spyOn(Date, "now").mockReturnValue(1_800_000_000_000);
  const texts = Array.from({ length: 150 }, (_, i) => `2|questions=${i}`);
  await Promise.all([drills.insert(app, texts, "D"), drills.insert(app, texts)]);
  const added = drills.getQuickCustomDrills(app).slice(4);
  expect(await getQuickCustomDrillStrings(app, added)).toEqual([...texts, ...texts]);
});

test("a drill that could not be stored is not listed, and the next one is", async () => {
  vi.spyOn(table, "put").mockRejectedValueOnce(new Error("Disk full"));
  await expect(drills.save(app, named("E"), "E")).rejects.toThrow("Disk full");
  await drills.save(app, named("F"), "F");
  expect(getList()).toBe("ABCDF");
});

test("a drill that a sync has deleted while the user was changing it is in the list again", async () => {
  store.dispatch({ type: "SetCustomDrills", payload: { string: "A|C" } });
  await drills.save(app, named("B, changed"), "B");
  expect(getList()).toBe("ACB");
});

test("a change is marked for the cloud, and is later than one from a clock that is ahead", async () => {
  const ahead = Date.now() + 3_600_000;
  store.dispatch({
    type: "MergeCloudDataWithLocalData",
    change: (state) => {
      state.customDrills_lastSave = ahead;
      state.cloudSyncState.slots[2] = { ...createCloudSlotState(), dataUID: "123" };
    },
  });
  await drills.save(app, named("A, changed"), "A");
  expect(store.getState().customDrills_lastSave).toBeGreaterThan(ahead);
  expect(store.getState().cloudSyncState.slots[2]!.dataUID).toBe("");
});

test.each([
  { flaw: "missing", spoil: () => deleteQuickCustomDrillString(app, "C") },
  { flaw: "no drill", spoil: () => storeQuickCustomDrillString(app, "C", "no drill") },
  { flaw: "no text", spoil: () => table.put({ id: `${app}-C`, data: "?" }) },
])("loading deletes no drill whose row is $flaw, and has the cloud asked for it", async ({ spoil }) => {
  const startSync = vi.fn();
  setCloudSyncStarter(startSync);
  await loadQuickCustomDrills(app);
  expect(startSync).not.toHaveBeenCalled();
  await spoil();
  expect([...(await loadQuickCustomDrills(app)).keys()]).toEqual(["A", "B", "D"]);
  expect([getList(), startSync.mock.calls]).toEqual(["ABCD", [[app]]]);
});

test("a rhythm drill whose configuration is cut off is lost, and not a change for the cloud", async () => {
  await storeQuickCustomDrillString(AppId.KIV, "A", "20|customName=Samba|drillConfig=eyJydWxl");
  expect(await getQuickCustomDrillStrings(AppId.KIV, ["A"])).toEqual([""]);
});

test("loading deletes nothing when the database fails", async () => {
  vi.spyOn(table, "where").mockImplementationOnce(() => {
    throw new Error("Closed");
  });
  await expect(loadQuickCustomDrills(app)).rejects.toThrow("Closed");
  expect([getList(), await table.count()]).toEqual(["ABCD", 4]);
});

test("loading sees a list that arrives meanwhile, whose writes nobody waits for", async () => {
  const loading = loadQuickCustomDrills(app);
  void deleteQuickCustomDrillString(app, "A");
  void storeQuickCustomDrillString(app, "E", "2");
  store.dispatch({ type: "SetCustomDrills", payload: { string: "E|B" } });
  expect([...(await loading).keys()]).toEqual(["E", "B"]);
});
