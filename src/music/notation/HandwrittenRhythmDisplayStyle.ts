/*
 * Binds the engraving of one-line rhythm staves to the handwritten artwork.
 */
import { RhythmDisplayStyle } from "./RhythmDisplayStyle";

export class HandwrittenRhythmDisplayStyle extends RhythmDisplayStyle {
  constructor() {
    super("handwritten");
  }
}
