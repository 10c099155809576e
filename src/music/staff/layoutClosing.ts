/*
 * Decides what stands at the right end of a staff and how much room that leaves for the bars. The
 * cases are tried in a fixed order and the first that applies wins, so a cautionary time signature
 * hides a fallout note, and that hides the bar lines of the end. Each case measures leftwards from
 * the full width. The middle of the fallout note has a function of its own, because the drawing
 * here and the positions recorded for the staff have to agree on it.
 */
import { layoutBarLine } from "./layoutBarLine";
import { layoutNoteValue } from "./layoutNoteValue";
import { getTimeSignatureWidth, layoutTimeSignature } from "./layoutTimeSignature";
import type { Mark } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import { BeamStatus } from "./NoteValueLayout";
import type { Staff } from "./Staff";

/** The marks at the right end of a staff, and the room that they leave. */
interface Closing {
  readonly marks: readonly Mark[];
  /** Where the room for bars ends. */
  readonly left: number;
  /** Where the line of the staff ends. */
  readonly lineEnd: number;
}

export function layoutClosing(staff: Staff, metrics: StaffMetrics): Closing {
  const { width, barLineWidth, endBarLineWidth, endBarLineSpaceWidth, barLineAtEndSpaceAfter } = metrics;
  const timeSignature = staff.getCautionaryTimeSignature();
  if (timeSignature) {
    const timeSignatureWidth = getTimeSignatureWidth(timeSignature, metrics);
    const left = width - timeSignatureWidth - metrics.timeSignatureSpaceBefore - barLineWidth;
    // The numbers are centred here, a little left of the middle of their room. With a width of 500
    // and a single-digit room of 50, x is 500 - 25 - 4 = 471.
    const x = width - Math.floor(timeSignatureWidth / 2) - Math.round(0.08 * metrics.timeSignatureWidth);
    const numbers = metrics.lines.flatMap((lineY) => layoutTimeSignature(timeSignature, x, lineY, metrics));
    return { marks: [layoutBarLine(left, metrics), ...numbers], left, lineEnd: width };
  }
  if (staff.isFalloutNoteDisplayed()) {
    // Here the room ends at the right edge of the bar line, not at its left one. The note follows
    // `barStartDelta` behind that edge.
    const left = width - metrics.barStartDelta - metrics.falloutNoteSpace;
    return {
      marks: [layoutBarLine(left - barLineWidth, metrics), ...layoutFalloutNote(staff, metrics)],
      left,
      lineEnd: width,
    };
  }
  if (staff.isEndBarLineDisplayed()) {
    // A thin line, a gap and a thick line: with widths of 2, 4 and 6 on a staff of 500, they start
    // at 488, 490 and 494.
    const left = width - barLineWidth - endBarLineSpaceWidth - endBarLineWidth;
    const thick = layoutBarLine(width - endBarLineWidth, metrics, endBarLineWidth);
    return { marks: [layoutBarLine(left, metrics), thick], left, lineEnd: width };
  }
  if (staff.isBarLineAtEndDisplayed()) {
    // The staff lines stop with the bar line, so that nothing sticks out into the space behind it.
    const lineEnd = width - barLineAtEndSpaceAfter;
    const left = lineEnd - barLineWidth;
    return { marks: [layoutBarLine(left, metrics)], left, lineEnd };
  }
  return { marks: [], left: width, lineEnd: width };
}

/** The middle of the head of the fallout note. */
export function getFalloutNoteX({ width, falloutNoteSpace }: StaffMetrics): number {
  return width - falloutNoteSpace;
}

function layoutFalloutNote(staff: Staff, metrics: StaffMetrics): Mark[] {
  // A staff without bars has no last bar, and so no note. Both staves show the value from the
  // upper one.
  const noteValue = staff.getLastBarOfStaff(0)?.getFalloutNoteValue();
  if (!noteValue) return [];
  const stem = { noteValue, beamStatus: BeamStatus.None, thirtySecondBeam: false };
  return metrics.lines.flatMap((lineY) => layoutNoteValue(stem, getFalloutNoteX(metrics), lineY, metrics));
}
