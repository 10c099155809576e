/** How far a reading drill has come. */
export enum NoteReadingDrillStatus {
  /** Staff, clef and key signature appear. */
  NotStarted,
  WaitingForAnswer,
  /** The last answer is in: the staff stands still and the cursor is gone. */
  AboutToBeFinished,
  Finished,
}
