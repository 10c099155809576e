import type { ScrollingStaffMetrics } from "./measureScrollingStaff";
import type { NoteReadingDrillDataHelper } from "./NoteReadingDrillDataHelper";
import type { NoteStaffColors } from "./noteStaffColors";
import { type NoteStaffMarks, opaque } from "./NoteStaffMarks";

/** Everything that the parts of a frame are laid out from, and into. It lasts until size, style or theme change. */
export interface ScrollingScene {
  readonly marks: NoteStaffMarks;
  readonly metrics: ScrollingStaffMetrics;
  readonly colors: NoteStaffColors;
  readonly notes: NoteReadingDrillDataHelper;
}

/** The alpha of something that has come `progress` of the `length` that it takes to appear. */
export function fadeIn(progress: number, length: number): number {
  return progress <= 0 ? 0 : Math.min(opaque, Math.floor((opaque * progress) / length));
}
