/** How far apart the notes of a chord lie. Custom drills store the numbers. */
export enum ChordPosition {
  Close = 1,
  Open = 2,
}
