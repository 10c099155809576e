/** How far a run of a rhythm drill has come. Statuses are compared by their order. */
export enum RhythmDrillStatus {
  NotStarted = 0,
  /** The question is being played or shown. */
  ReadingQuestion = 10,
  /** Just before the first note, when an early tap already counts. */
  AllowingForAnswer = 18,
  WaitingForAnswer = 20,
  Answered = 40,
  /** The results are shown. */
  Finished = 99,
}
