// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { expect, test, vi } from "vitest";
import { openStorage } from "./openStorage";

test("changes that had not reached the disk come back after a crash, and older ones never replace newer ones", async () => {
  const first = (await openStorage())!;
  first.setItem("settings", "light");
  const disk: [string, string][] = Object.entries(localStorage);
  first.setItem("settings", "dark");
  first.setItem("data", "signed in");
  localStorage.clear();
  for (const [name, text] of disk) localStorage.setItem(name, text);

  const second = (await openStorage())!;
  expect(second.getItem("settings")).toBe("dark");
  expect(second.getItem("data")).toBe("signed in");

  vi.stubGlobal("indexedDB", undefined);
  const withoutJournal = (await openStorage())!;
  withoutJournal.setItem("settings", "as the system");
  vi.unstubAllGlobals();
  expect((await openStorage())!.getItem("settings")).toBe("as the system");
});
