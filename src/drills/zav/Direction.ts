/** Whether notes go up or down. Custom drills store the numbers. */
export enum Direction {
  Up = 1,
  Down = 2,
  /** Either, by chance. */
  Both = 3,
}
