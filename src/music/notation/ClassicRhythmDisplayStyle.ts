/*
 * Binds the engraving of one-line rhythm staves to the classic artwork.
 */
import { RhythmDisplayStyle } from "./RhythmDisplayStyle";

export class ClassicRhythmDisplayStyle extends RhythmDisplayStyle {
  constructor() {
    super("classic");
  }
}
