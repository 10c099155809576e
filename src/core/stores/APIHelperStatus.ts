import { SyncType } from "../SyncType";

/** The state of the data sync. Times are milliseconds since 1970. */
export interface APIHelperStatus {
  readonly isSyncingData: boolean;
  /** Whether the user has asked for what is running. Any other sync works in silence, also while they edit programs. */
  readonly isAwaited: boolean;
  readonly currentSyncType: SyncType;
  /** What has been asked for and not been done yet. */
  readonly shouldSync: readonly SyncType[];
  readonly lastSuccessfulSync: Readonly<Partial<Record<SyncType, number>>>;
  readonly lastSyncError: Readonly<Partial<Record<SyncType, number>>>;
}

export function createAPIHelperStatus(shouldSync: readonly SyncType[]): APIHelperStatus {
  return {
    isSyncingData: false,
    isAwaited: false,
    currentSyncType: SyncType.AccountOnly,
    shouldSync,
    lastSuccessfulSync: {},
    lastSyncError: {},
  };
}
