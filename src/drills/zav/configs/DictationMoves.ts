/** The size of the leaps in a dictated melody. Custom drills store the numbers. */
export enum DictationMoves {
  Easy = 1,
  Hard = 2,
}
