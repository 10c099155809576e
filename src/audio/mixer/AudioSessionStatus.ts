/** In the order in which a session goes through them. */
export enum AudioSessionStatus {
  Inactive = 0,
  /** Asked to start, waits for its samples. */
  Starting = 1,
  Started = 2,
  /** Fades out. */
  Stopping = 3,
  Ended = 4,
}
