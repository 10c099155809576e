/** The choice of symbols on the wheel with which rhythms are written. Drills store the numbers. */
export enum InputWheelType {
  /** What occurs in the drill. */
  Dynamic = 1,
  /** All note values, but only the tuplets of the drill. */
  FullWithDynamicTuplets = 2,
  Full = 3,
}
