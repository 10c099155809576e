/** The size of the chords on the degrees of a key: triads or seventh chords. Custom drills store the numbers. */
export enum ChordDensity {
  ThreeNotes = 1,
  FourNotes = 2,
}
