/** Why a sync has failed. */
export enum SyncError {
  ErrorExecutingAPIRequest = 2,
  /** A new program had the uid of somebody else's. It has another now, and the next sync sends it. */
  UIDCollision = 3,
  NoUser = 9,
}
