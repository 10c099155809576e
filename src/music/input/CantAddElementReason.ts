/** Why something could not be written on a staff. */
export enum CantAddElementReason {
  /** The cursor stands behind the last bar. */
  AtEndOfStaff = 1,
  TooManyNoteValues = 5,
  /** There is no room for it where the cursor stands, or nothing that could get a dot. */
  Other = 9,
}
