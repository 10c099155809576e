export enum RhythmWheelButtonId {
  QuarterNote = 1,
  EighthNote = 2,
  SixteenthNote = 3,
  ThirtySecondNote = 4,
  WholeNote = 5,
  HalfNote = 6,

  QuarterRest = 51,
  EighthRest = 52,
  SixteenthRest = 53,
  ThirtySecondRest = 54,
  WholeRest = 55,
  HalfRest = 56,

  Tuplet2To3 = 101,
  Tuplet3To2 = 102,
  Tuplet4To6 = 103,
  Tuplet5To4 = 104,
  Tuplet5To6 = 105,
  Tuplet6To4 = 106,
  Tuplet7To4 = 107,
  Tuplet7To6 = 108,
  Tuplet7To8 = 109,

  /** Turns the wheel over to the rests, and back. */
  Rests = 151,
  Dot = 152,
  DoubleDot = 153,
  Tie = 154,
  /** Turns the wheel over to the tuplets, and back. */
  Tuplets = 155,
}
