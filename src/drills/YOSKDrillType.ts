/** Stored in custom drills, where the types of the three apps share one range of numbers. */
export enum YOSKDrillType {
  NoteReading = 31,
}
