/** A page that is loaded anew asks before its last one has quite gone. */
const handOverMs = 3000;

/**
 * Keeps the storage to one tab of the browser: two would overwrite each other's changes. Resolves to false when another
 * has it, and has the page loaded anew once it is free. However a page ends, the browser takes its claim back.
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
  // First without a limit: on a busy machine it runs out before the page hears that the storage is free.
  const isClaimed = (await ask({ ifAvailable: true })) || (await ask({ signal: AbortSignal.timeout(handOverMs) }));
  // When the other tab ends, this one starts anew by itself. It may have been no more than the last page of this one.
  if (!isClaimed) locks.request("Stores", {}, () => location.reload()).catch(() => {});
  return isClaimed;
}
