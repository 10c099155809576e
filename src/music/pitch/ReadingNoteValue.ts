/** The note values that reading drills draw. */
export enum ReadingNoteValue {
  WholeNote = 1,
  HalfNote = 2,
  QuarterNote = 4,
}
