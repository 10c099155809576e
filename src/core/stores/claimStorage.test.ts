import { expect, test, vi } from "vitest";
import { claimStorage } from "./claimStorage";

test.each([
  { holder: "nobody", isClaimed: true },
  { holder: "another tab", isClaimed: false },
])("while $holder has the storage, a page too busy for any time limit claims it: $isClaimed", async (row) => {
  const request = async (_name: string, { signal }: LockOptions, keep: (lock: object | null) => unknown) => {
    if (signal) throw new DOMException("", "TimeoutError");
    return keep(row.isClaimed ? {} : null);
  };
  vi.stubGlobal("navigator", { locks: { request } });
  expect(await claimStorage()).toBe(row.isClaimed);
  vi.unstubAllGlobals();
});
