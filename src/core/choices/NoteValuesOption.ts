/** The note values that a reading drill shows. Settings store the numbers. */
export enum NoteValuesOption {
  RandomValues = 0,
  WholeNotes = 1,
  HalfNotes = 2,
  QuarterNotes = 4,
}
