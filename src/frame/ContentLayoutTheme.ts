/** The background of a screen's content; the values end the class names of `ContentLayout.css`. */
export enum ContentLayoutTheme {
  Default = "default",
  NoCard = "no-card",
  Dark = "dark",
  Leaderboard = "leaderboard",
  Transparent = "transparent",
}
