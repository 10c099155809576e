import { getSyncStatus } from "../../core/stores/syncMarks";
import { SyncType } from "../../core/SyncType";
import type { APIHelper } from "./APIHelper";

/** Fetches what has just been changed on the server, and answers whether that worked. */
export async function syncAfterChange(helper: APIHelper, type: SyncType): Promise<boolean> {
  // A running sync may have asked before the change. Closing the file chooser, for one, starts a sync.
  if (getSyncStatus().isSyncingData) await waitForRunningSync(helper);
  return sync(helper, type);
}

/** Answers whether it worked. Every sync includes the account, so asking for that starts no other. */
export function waitForRunningSync(helper: APIHelper): Promise<boolean> {
  return sync(helper, SyncType.AccountOnly);
}

function sync(helper: APIHelper, type: SyncType): Promise<boolean> {
  return new Promise((answer) => {
    helper.forceSync(type, { onSuccess: () => answer(true), onError: () => answer(false) });
  });
}
