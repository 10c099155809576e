/*
 * Binds the engraving of one-line rhythm staves to the modern artwork.
 */
import { RhythmDisplayStyle } from "./RhythmDisplayStyle";

export class ModernRhythmDisplayStyle extends RhythmDisplayStyle {
  constructor() {
    super("modern");
  }
}
