/** Stored as the outcome of an app's last cloud sync, so the numbers stay. */
export enum CloudSyncStatus {
  NoSyncInProgress = 0,
  SyncInProgress = 1,
  Success = 2,
  Error = 3,
  NoData = 4,
  Conflict = 6,
}
