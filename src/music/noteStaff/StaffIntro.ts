import { KeySignature } from "../pitch/KeySignature";
import { engraveClef, engraveKeySignature, engraveStaffLine } from "./engrave";
import { opaque } from "./NoteStaffMarks";
import type { ScrollingDrill } from "./ScrollingDrill";
import { fadeIn, type ScrollingScene } from "./ScrollingScene";

const lineGrowthMs = 150;
const clefFadeMs = 400;
/** The key signature begins to show when the clef has this alpha. */
const clefAlphaBeforeKey = 150;
const keyFadeMs = 600;
/** From the beginning of the last fade to the first question. */
const waitMs = 600;

/** Before the first question the lines grow from the left one by one, then clef and key signature fade in. */
export class StaffIntro {
  private readonly drill: ScrollingDrill;
  private readonly linesEndMs: number;

  constructor(drill: ScrollingDrill, linesGrow: boolean) {
    this.drill = drill;
    this.linesEndMs = linesGrow ? 5 * lineGrowthMs : 0;
  }

  getDurationMs(): number {
    if (this.hasKeySignature()) return this.getKeyStartMs() + waitMs;
    return this.linesEndMs + (this.drill.startsWithAFixedClef ? waitMs : 0);
  }

  layOut({ marks, metrics, colors }: ScrollingScene, timeMs: number): void {
    const { drill } = this;
    const { staff, left, right } = metrics;
    marks.setInk(colors.staffLine);
    for (let line = 0; line < 5; line++) {
      const grown = timeMs >= this.linesEndMs ? opaque : fadeIn(timeMs - line * lineGrowthMs, lineGrowthMs);
      if (grown > 0) engraveStaffLine(marks, staff, line, left, Math.round(((right - left) * grown) / opaque));
    }
    if (drill.startsWithAFixedClef) {
      marks.setInk(colors.clef, fadeIn(timeMs - this.linesEndMs, clefFadeMs));
      engraveClef(marks, staff, metrics.clefX, drill.firstClef);
    }
    if (this.hasKeySignature()) {
      marks.setInk(colors.accidental, fadeIn(timeMs - this.getKeyStartMs(), keyFadeMs));
      engraveKeySignature(marks, staff, metrics.keySignatureLeft, drill.firstClef, drill.firstKeySignature);
    }
  }

  private hasKeySignature(): boolean {
    return this.drill.startsWithAFixedKeySignature && this.drill.firstKeySignature !== KeySignature.CMajor;
  }

  private getKeyStartMs(): number {
    return this.linesEndMs + Math.round((clefFadeMs * clefAlphaBeforeKey) / opaque);
  }
}
