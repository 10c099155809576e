export enum AudioSourceStatus {
  Error = -1,
  NotLoaded = 0,
  Loading = 1,
  /** Everything is read, and the listener is being told. */
  Finishing = 2,
  Loaded = 3,
  /** Still being read, to be cleared as soon as that has stopped. */
  MarkingAsCleared = 8,
  /** Free to take another file. */
  Cleared = 9,
}
