/** By how many semitones a note is raised or lowered from its letter. */
export enum Alteration {
  DoubleFlat = -2,
  Flat = -1,
  Natural = 0,
  Sharp = 1,
  DoubleSharp = 2,
}
