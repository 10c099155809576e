/*
 * Gathers what surrounds the bars: the staff lines, the bracket and bar line that open a system of
 * two staves, the clefs and the closing marks. The closing is laid out before the staff lines,
 * since it says where they end. What remains between `left` and `right` is the room in which the
 * bars are placed.
 */
import { layoutBarLine } from "./layoutBarLine";
import { layoutClosing } from "./layoutClosing";
import { centredPicture, type Mark, picture, rectangle } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import type { Staff } from "./Staff";

/** Everything around the bars, and the ends of the room that is left for them. */
export interface Frame {
  /** These have a colour of their own. */
  readonly staffLines: readonly Mark[];
  readonly marks: readonly Mark[];
  /**
   * Behind the clef, or behind the blank space that replaces it.
   */
  readonly left: number;
  readonly right: number;
}

export function layoutFrame(staff: Staff, metrics: StaffMetrics): Frame {
  const { lines, staffLineHeight, percussionClef, percussionClefWidth, blankClefWidth } = metrics;
  const left = metrics.isTwoStaffSystem ? metrics.bracketBarWidth + metrics.bracketSpaceWidth : 0;
  const hasClef = staff.isPercussionClefDisplayed();
  const clefX = left + Math.floor(percussionClefWidth / 2);
  const closing = layoutClosing(staff, metrics);
  return {
    staffLines: lines.map((y) =>
      rectangle(left, y - Math.floor(staffLineHeight / 2), closing.lineEnd - left, staffLineHeight),
    ),
    marks: [
      ...(metrics.isTwoStaffSystem ? [...layoutBracket(metrics), layoutBarLine(left, metrics)] : []),
      ...(hasClef ? lines.map((y) => centredPicture("percussion_clef", clefX, y, percussionClef)) : []),
      ...closing.marks,
    ],
    left: left + (hasClef ? percussionClefWidth : blankClefWidth),
    right: closing.left,
  };
}

/** A thick bar along both staves with a hook at either end. */
function layoutBracket({ lines, barLineHeight, bracketHook: hook, bracketBarWidth }: StaffMetrics): Mark[] {
  const top = lines[0]! - Math.floor(barLineHeight / 2);
  // The same span as that of a bar line across both staves: with lines at 100 and 200 and a height
  // of 40, it runs from 80 to 220.
  const bottom = top + lines[1]! - lines[0]! + barLineHeight;
  // One picture serves for both hooks. The upper one ends where the bar begins, the lower one
  // starts where it ends and is turned over.
  return [
    picture("staves", 0, top - hook.height, hook),
    rectangle(0, top, bracketBarWidth, bottom - top),
    { ...picture("staves", 0, bottom, hook), isUpsideDown: true },
  ];
}
