import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { claimStorage } from "./claimStorage";

/** The end of the claim that is kept at the moment, by this page or another. */
let release: (() => void) | undefined;
let waiting: (() => void)[];
/** How many time limits run out at once, because the machine is too busy or stands still. */
let lostLimits: number;
const reload = vi.fn();

/** The browser's locks. */
async function request(_name: string, { signal, ifAvailable }: LockOptions, work: (lock: object | null) => unknown) {
  if (signal && (release || lostLimits-- > 0)) throw new DOMException("", "TimeoutError");
  if (release && ifAvailable) return work(null);
  if (release) await new Promise<void>((resolve) => waiting.push(resolve));
  hold();
  const result = await work({});
  release!();
  return result;
}

function hold(): void {
  release = () => {
    release = undefined;
    for (const goOn of waiting.splice(0)) goOn();
  };
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("navigator", { locks: { request } });
  vi.stubGlobal("location", { reload });
  release = undefined;
  waiting = [];
  lostLimits = Infinity;
});
afterEach(() => vi.useRealTimers());

test("a page that is too busy for any time limit claims a free storage, and keeps it", async () => {
  expect(await claimStorage()).toBe(true);
  expect(await claimStorage()).toBe(false);
});

test("a page claims what the last one has given back while the machine stood still", async () => {
  lostLimits = 1;
  hold();
  const claiming = claimStorage();
  release!();
  expect(await claiming).toBe(true);
});

test("a tab stands back for another one, also while that is loaded anew, and starts when it has ended", async () => {
  hold();
  expect(await claimStorage()).toBe(false);
  release!();
  await vi.advanceTimersByTimeAsync(1000);
  hold();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(reload).not.toHaveBeenCalled();
  release!();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(reload).toHaveBeenCalledOnce();
});
