/** The limit to which a dictated melody may move away from its tonic. Custom drills store the numbers. */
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
