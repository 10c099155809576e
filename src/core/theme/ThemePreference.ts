/** What the user asked for; the `ThemeMode` in force follows from it. Settings store the numbers. */
export enum ThemePreference {
  Light = 0,
  Dark = 1,
  FollowSystem = 9,
}
