import { getSyncStatus } from "../../core/stores/syncMarks";
import { SyncType } from "../../core/SyncType";
import type { APIHelper } from "./APIHelper";

/** Fetches what has just been changed on the server, and answers whether that worked. */
export async function syncAfterChange(helper: APIHelper, type: SyncType): Promise<boolean> {
  const sync = (type: SyncType) =>
    new Promise<boolean>((answer) => {
      helper.forceSync(type, { onSuccess: () => answer(true), onError: () => answer(false) });
    });
  // A running sync may have asked before the change. Closing the file chooser, for one, starts a sync.
  if (getSyncStatus().isSyncingData) await sync(SyncType.AccountOnly);
  return sync(type);
}
