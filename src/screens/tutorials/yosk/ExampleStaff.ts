import type { SmallStaffConfig } from "../../../music/noteStaff/layoutSmallStaff";

/** A small staff on a page of a reading tutorial. Its size is in CSS pixels. */
export interface ExampleStaff {
  readonly width: number;
  readonly height: number;
  readonly config: SmallStaffConfig;
  readonly demonstration?: Demonstration;
}

/** Notes that appear and sound one after the other. */
export interface Demonstration {
  /** 0 is the bottom line and 8 the top line. */
  readonly positions: readonly number[];
  /** From the arrival on the page to the first note, and from note to note. */
  readonly startMs: number;
  readonly gapMs: number;
}

/** From top to bottom: a paragraph, or staves side by side. */
export type PageItem = string | readonly ExampleStaff[];
