/** The theme in which the interface is drawn now. The values also name picture files ("…-dark.png"). */
export enum ThemeMode {
  Light = "light",
  Dark = "dark",
}
