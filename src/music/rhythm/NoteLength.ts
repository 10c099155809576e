/** The plain lengths of notes; each number is the part of a whole note. */
export enum NoteLength {
  Whole = 1,
  Half = 2,
  Quarter = 4,
  Eighth = 8,
  Sixteenth = 16,
  ThirtySecond = 32,
}
