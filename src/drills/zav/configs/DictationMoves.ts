/** How far a dictated melody leaps from note to note. Custom drills store the numbers. */
export enum DictationMoves {
  Easy = 1,
  Hard = 2,
}
