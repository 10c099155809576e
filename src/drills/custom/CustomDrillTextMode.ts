/** How the name or the description of a custom drill comes about. Stored in the drill. */
export enum CustomDrillTextMode {
  None = 0,
  Automatic = 1,
  Custom = 2,
}
