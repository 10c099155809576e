import type { AppId } from "../AppId";
import { narrowSyncType, SyncType } from "../SyncType";
import type { APIHelperStatus } from "./APIHelperStatus";
import { TransientStore } from "./TransientStore";

export function getSyncStatus(): APIHelperStatus {
  return TransientStore.getState().apiHelperStatus;
}

export function changeSyncStatus(changed: Partial<APIHelperStatus>): void {
  TransientStore.dispatch({ type: "SetAPIHelperStatus", payload: { status: { ...getSyncStatus(), ...changed } } });
}

/** Whether a sync that may change programs is running, and is the last one that was asked for. */
export function isSyncingFullData({ isSyncingData, currentSyncType, shouldSync }: APIHelperStatus): boolean {
  return isSyncingData && currentSyncType !== SyncType.AccountOnly && shouldSync.length === 0;
}

/**
 * Asks for a data sync without starting one. An app's programs are noted beside a waiting sync of everything, which may
 * have failed and be pausing.
 */
export function setShouldSyncData(askedType: SyncType, app?: AppId): void {
  const type = narrowSyncType(askedType, app);
  const { shouldSync } = getSyncStatus();
  const covers = (waiting: SyncType) => type === SyncType.AccountOnly || waiting === type;
  if (shouldSync.some(covers)) return;
  changeSyncStatus({ shouldSync: type === SyncType.Full ? [type] : [...shouldSync, type] });
}

let sender: (() => void) | undefined;

/** Programs know nothing of the account: whoever owns the data sync says here how their changes are sent. */
export function setProgramSender(sendSoon: () => void): void {
  sender = sendSoon;
}

/** For every change that the user makes to programs, their order or the results in them. It goes out by itself. */
export function programsShouldBeSent(app: AppId): void {
  setShouldSyncData(SyncType.Full, app);
  sender?.();
}
