/** The input on which the user answers a reading drill. Settings store the numbers. */
export enum NoteInputStyle {
  Wheel = 0,
  Keyboard = 1,
  /** A keyboard without note names. */
  KeyboardPure = 2,
}
