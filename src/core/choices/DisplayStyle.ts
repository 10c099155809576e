/** The hands in which music can be engraved. Settings store the numbers. */
export enum DisplayStyle {
  Modern = 1,
  Classic = 2,
  Handwritten = 3,
  Jazz = 4,
  Random = 0,
}
