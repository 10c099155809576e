/** Whether the notes of an interval or chord ring on under the next ones. Settings store the numbers. */
export enum SustainMode {
  SustainNotes = 0,
  OneNoteAtATime = 1,
}
