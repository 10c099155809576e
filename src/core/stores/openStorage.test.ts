// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { beforeEach, expect, test, vi } from "vitest";
import { openStorage } from "./openStorage";

const onLoss = vi.fn();
const start = async () => (await openStorage(onLoss))!;

function fillStorage() {
  return vi.spyOn(Storage.prototype, "setItem").mockImplementation(() => {
    throw new DOMException("full", "QuotaExceededError");
  });
}

beforeEach(() => {
  localStorage.clear();
  onLoss.mockClear();
  vi.stubGlobal("indexedDB", new IDBFactory());
});

test("changes that had not reached the disk come back after a crash, and older ones never replace newer ones", async () => {
  const first = await start();
  first.setItem("settings", "light");
  const disk: [string, string][] = Object.entries(localStorage);
  first.setItem("settings", "dark");
  first.setItem("data", "signed in");
  localStorage.clear();
  for (const [name, text] of disk) localStorage.setItem(name, text);

  const second = await start();
  expect(second.getCopies("settings")).toEqual(["dark", "light"]);
  expect(second.getCopies("data")).toEqual(["signed in"]);

  const journal = indexedDB;
  vi.stubGlobal("indexedDB", undefined);
  vi.spyOn(Date, "now").mockReturnValue(Date.now() + 60_000);
  (await start()).setItem("settings", "as the system");
  vi.stubGlobal("indexedDB", journal);
  expect((await start()).getCopies("settings")).toEqual(["as the system", "dark"]);
});

test("what a full storage refuses is kept by the journal, although a smaller change follows", async () => {
  const first = await start();
  first.setItem("results", "one star");
  const full = fillStorage();
  first.setItem("results", "five stars");
  full.mockRestore();
  first.setItem("settings", "dark");

  expect((await start()).getCopies("results")[0]).toBe("five stars");
  expect(onLoss).not.toHaveBeenCalled();
});

test("a change that a full disk refuses is told, although the storage seems to take it", async () => {
  const storage = await start();
  vi.spyOn(IDBTransaction.prototype, "commit").mockImplementation(function (this: IDBTransaction) {
    this.abort();
  });
  storage.setItem("results", "five stars");
  await vi.waitFor(() => expect(onLoss).toHaveBeenCalledOnce());
});

test("a disk that is full at the start makes nobody a new user, and gets the changes once there is room", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  const thrownError = new DOMException("Encountered full disk", "QuotaExceededError");
  const full = vi.spyOn(IDBFactory.prototype, "open").mockImplementation(() => {
    throw thrownError;
  });
  await expect(start()).rejects.toBe(thrownError);

  localStorage.setItem("data", "signed in");
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  const storage = await start();
  expect(storage.getCopies("data")).toEqual(["signed in"]);
  storage.setItem("results", "five stars");
  expect(onLoss).toHaveBeenCalledOnce();

  full.mockRestore();
  vi.runOnlyPendingTimers();
  vi.useRealTimers();
  localStorage.clear();
  await vi.waitFor(async () => expect((await start()).getCopies("results")).toEqual(["five stars"]));
});

test("a removed entry does not come back from the journal", async () => {
  const first = await start();
  first.setItem("results", "one star");
  first.removeItem("results");
  expect((await start()).getCopies("results")).toEqual([]);
});
