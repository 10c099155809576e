import { sleep } from "../utils/time";

/** A page that is loaded anew asks before its last one has quite gone. */
const handOverMs = 3000;
const lastTryMs = 1000;

/**
 * Keeps the storage to one tab of the browser: two would overwrite each other's changes. Resolves to false when another
 * has it, and has the page loaded anew once that one has ended. However a page ends, the browser takes its claim back.
 */
export async function claimStorage(): Promise<boolean> {
  // Browsers have locks only for pages with a secure address.
  const locks = globalThis.navigator?.locks as LockManager | undefined;
  if (!locks) return true;
  const ask = (options: LockOptions) =>
    new Promise<boolean>((resolve) => {
      const keep = (lock: Lock | null) => {
        resolve(lock !== null);
        return lock && new Promise(() => {});
      };
      locks.request("Stores", options, keep).catch(() => resolve(false));
    });
  const askFor = (ms: number) => ask({ signal: AbortSignal.timeout(ms) });
  // First without a limit: on a busy machine it runs out before the page hears that the storage is free. And then twice,
  // because a machine that stands still uses up the first one.
  const isClaimed =
    (await ask({ ifAvailable: true })) || (await askFor(handOverMs - lastTryMs)) || (await askFor(lastTryMs));
  if (!isClaimed) void startAnewWhenFree(locks).catch(() => {});
  return isClaimed;
}

/** The other tab may have been no more than the last page of this one. */
async function startAnewWhenFree(locks: LockManager): Promise<void> {
  let isFree = false;
  while (!isFree) {
    await locks.request("Stores", {}, () => {});
    // When the other tab is only being loaded anew, it goes first.
    await sleep(handOverMs);
    isFree = await locks.request("Stores", { ifAvailable: true }, (lock) => lock !== null);
  }
  location.reload();
}
