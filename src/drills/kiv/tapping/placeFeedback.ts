import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { Attempt } from "./Attempt";
import type { DrillFeedback } from "./DrillFeedback";

/** The place of a tap's mark in the pixels of the staff's canvas: a good one at its note, any other where it fell. */
export function placeFeedback(
  { noteValueIndex, delta, correct }: DrillFeedback,
  { voice, timecodes, nonSilentTimecodes }: Attempt,
  staff: PositionedStaff,
): { x: number; y: number } {
  const { x, y } = staff.getNonSilentNoteValuePositions(voice)[noteValueIndex]!;
  if (correct) return { x, y };
  return { x: staff.getTimecodeXPosition(timecodes, nonSilentTimecodes[noteValueIndex]! + delta, voice === 1), y };
}
