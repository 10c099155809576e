export enum LoadMode {
  /** As fast as possible, and kept whole. */
  Full = 1,
  /** Read a little ahead of what is heard, and forgotten once it was. */
  Stream = 4,
}
