/**
 * Numbers the five qualities that key the tables of interval names.
 */
export enum IntervalQuality {
  Perfect = 0,
  Minor = 1,
  Major = 2,
  Diminished = 3,
  Augmented = 4,
}
