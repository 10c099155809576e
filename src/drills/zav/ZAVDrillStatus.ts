/** How far a run is. */
export enum ZAVDrillStatus {
  NotStarted,
  WaitingForAnswer,
  Answered,
  /** All is answered, and the results appear in a moment. */
  AboutToBeFinished,
  Finished,
  /** Something is shown or played before the next question, and nothing can be answered or played again meanwhile. */
  Interlude,
}
