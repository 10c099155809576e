/*
 * Engraves rhythm staves with the jazz artwork, spacing additional dots by 0.6 of a head's height.
 */
import { RhythmDisplayStyle } from "./RhythmDisplayStyle";

export class JazzRhythmDisplayStyle extends RhythmDisplayStyle {
  constructor() {
    super("jazz");
  }

  /** Its dots are wide. */
  override getAdditionalDotXDelta(): number {
    return 0.6;
  }
}
