/** In the order in which the user is led through them. From `Tap` on, taps count. */
export enum CalibrationStep {
  NotStarted = 0,
  Introduction = 1,
  Listen = 2,
  Synchronized = 3,
  Accurate = 4,
  Ready = 5,
  Tap = 6,
  Done = 7,
  Continue = 8,
  Finish = 9,
}
