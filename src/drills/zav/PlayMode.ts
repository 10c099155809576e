/** The way in which the notes of an interval or chord are played. Custom drills store the numbers. */
export enum PlayMode {
  /** One after the other. */
  Melodic = 1,
  /** Together. */
  Harmonic = 2,
  /** One of these two, by chance. */
  Both = 3,
  MelodicThenHarmonic = 4,
  HarmonicThenMelodic = 5,
}
