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

test("a change that the journal has no room for either is told", async () => {
  const storage = await start();
  fillStorage();
  vi.spyOn(IDBTransaction.prototype, "commit").mockImplementation(function (this: IDBTransaction) {
    this.abort();
  });
  storage.setItem("results", "five stars");
  await vi.waitFor(() => expect(onLoss).toHaveBeenCalledOnce());
});

test("a removed entry does not come back from the journal", async () => {
  const first = await start();
  first.setItem("results", "one star");
  first.removeItem("results");
  expect((await start()).getCopies("results")).toEqual([]);
});
