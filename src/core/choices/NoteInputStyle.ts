/** What the user answers a reading drill on. Settings store the numbers. */
export enum NoteInputStyle {
  Wheel = 0,
  Keyboard = 1,
  /** A keyboard without note names. */
  KeyboardPure = 2,
}
