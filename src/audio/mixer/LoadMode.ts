export enum LoadMode {
  /** As fast as possible, and kept whole. */
  Full = 1,
  /** Kept whole, but read with pauses, to leave the computer to others. */
  Smooth = 2,
  /** Kept whole, but read only a little ahead of what is heard. */
  Progressive = 3,
  /** Read a little ahead of what is heard, and forgotten once it was. */
  Stream = 4,
}
