import { getNeededNoteAreaWidth, type Voice } from "./allocateSpace";
import { layoutFrame } from "./layoutFrame";
import { getRightEdge } from "./layoutNoteValue";
import { makeRoomForTuplets, type MeasureTupletText } from "./layoutTuplet";
import { measureStaff, type StaffMetrics } from "./measureStaff";
import { isRestBehindAFlag, type NoteValueLayout } from "./NoteValueLayout";
import { getNoteAreaWidth } from "./placeBars";
import { getNeededWidth } from "./spaceShares";
import type { Staff } from "./Staff";

/** Below this many canvas pixels a head is a speck, and touching its neighbour is the lesser evil. */
const smallestHeadWidth = 5;

/** From a dot to the middle of the next head, in heights of a head. */
const spaceBehindDots = 0.7;

/**
 * The metrics of the largest symbols with which all of a staff has room on its canvas, at most those of `fullSize`. The
 * lines stay where they are. Each layout is left with the space that it needs in that size.
 */
export function fitSymbols(
  staff: Staff,
  voices: readonly Voice[],
  fullSize: StaffMetrics,
  measureTupletText: MeasureTupletText,
): StaffMetrics {
  const { style, width, height, isTwoStaffSystem } = fullSize;
  let metrics = fullSize;
  let scale = 1;
  for (;;) {
    for (const { layouts } of voices) for (const bar of layouts) measureSpaces(bar, measureTupletText, metrics);
    const room = getNoteAreaWidth(voices[0]!.bars, layoutFrame(staff, metrics), metrics);
    const lack = getNeededNoteAreaWidth(voices, metrics.head.width) - room;
    if (lack <= 0 || metrics.head.width <= smallestHeadWidth) return metrics;
    // All widths shrink alike but for their rounding, so that one step is nearly always enough.
    const step = Math.min(width / (width + lack), 0.98);
    scale = Math.max(scale * step, smallestHeadWidth / (fullSize.head.width + 1));
    metrics = measureStaff(style, width, height, isTwoStaffSystem, scale);
  }
}

function measureSpaces(
  bar: readonly NoteValueLayout[],
  measureTupletText: MeasureTupletText,
  metrics: StaffMetrics,
): void {
  const { head, restCollisionDelta } = metrics;
  for (const layout of bar) {
    const hasDots = layout.noteValue.dotted > 1 && !layout.noteValue.isBlank();
    layout.leastSpacePx = hasDots ? getRightEdge(layout, metrics) + spaceBehindDots * head.height : 0;
  }
  makeRoomForTuplets(bar, measureTupletText, metrics);
  for (const [i, layout] of bar.entries()) {
    if (isRestBehindAFlag(bar, i)) layout.leastSpacePx = getNeededWidth(layout, head.width) + restCollisionDelta;
  }
}
