import { expect, test, vi } from "vitest";
import { claimStorage } from "./claimStorage";

test.each([
  { holder: "nobody", isClaimed: true },
  { holder: "another tab", isClaimed: false },
])("while $holder has the storage, a page too busy for any time limit claims it: $isClaimed", async (row) => {
  let release = () => {};
  const request = async (_name: string, options: LockOptions, keep: (lock: object | null) => unknown) => {
    if (options.signal) throw new DOMException("", "TimeoutError");
    if (options.ifAvailable) return keep(row.isClaimed ? {} : null);
    return new Promise((resolve) => (release = () => resolve(keep({}))));
  };
  vi.stubGlobal("navigator", { locks: { request } });
  const reload = vi.fn();
  vi.stubGlobal("location", { reload });
  expect(await claimStorage()).toBe(row.isClaimed);
  expect(reload).not.toHaveBeenCalled();
  release();
  expect(reload, "starts anew when the other tab ends").toHaveBeenCalledTimes(row.isClaimed ? 0 : 1);
});
