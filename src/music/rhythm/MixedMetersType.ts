/** The duration that stays the same when the meter changes from one bar to the next. */
export enum MixedMetersType {
  EqualNoteDurations = 1,
  EqualBeats = 2,
  /** One of the two, drawn at each change. */
  Random = 3,
}
