/** How far from its tonic a dictated melody may go. Custom drills store the numbers. */
export enum DictationNoteLimit {
  Tonic = 1,
  SecondBelow = 2,
  FourthBelow = 3,
  FifthBelow = 4,
  OctaveBelow = 5,
  FifthAbove = 6,
  SeventhAbove = 7,
  OctaveAbove = 8,
  TwelfthAbove = 9,
  FifteenthAbove = 10,
}
