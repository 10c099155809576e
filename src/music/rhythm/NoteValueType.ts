export enum NoteValueType {
  Note = 1,
  Rest = 2,
  /** A place that is still to be written in. */
  Blank = 3,
}
