/** The keys of the answer wheel that write no note, rest, tie or tuplet by themselves. */
export enum RhythmWheelSymbol {
  Dot = 8,
  DoubleDot = 16,
  /** Opens the wheel of rests. */
  Rests = 32,
  /** Opens the wheel of tuplets. */
  Tuplets = 64,
}
