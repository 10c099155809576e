/** The colour types of the suite's action button. */
export enum AppButtonType {
  Standard = 0,
  Red = 1,
  Green = 2,
  Blue = 3,
  Orange = 4,
  Arcade = 5,
}
