/** Stored in custom programs and known to the backend. */
export enum CustomProgramColor {
  Red = 1,
  Orange = 2,
  Blue = 3,
  Green = 4,
  Arcade = 5,
}
