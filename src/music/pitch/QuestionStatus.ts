/**
 * Separates an open question from a judged one; `NotYetAnswered` is 0 and so the one falsy value.
 */
export enum QuestionStatus {
  NotYetAnswered = 0,
  AnsweredCorrectly = 1,
  AnsweredWrongly = 2,
}
