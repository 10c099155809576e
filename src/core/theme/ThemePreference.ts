/** The user's choice of a theme; the `ThemeMode` in force follows from it. Settings store the numbers. */
export enum ThemePreference {
  Light = 0,
  Dark = 1,
  FollowSystem = 9,
}
