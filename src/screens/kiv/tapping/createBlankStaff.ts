import { PositionedStaff } from "../../../music/staff/PositionedStaff";

/** The empty staff that a drill shows while it opens. */
export function createBlankStaff(isTwoVoice: boolean, shown: { clef: boolean; barLine: boolean }): PositionedStaff {
  const staff = new PositionedStaff(isTwoVoice);
  staff.setDisplayPercussionClef(shown.clef);
  staff.setDisplayBarLineAtEnd(shown.barLine);
  staff.done();
  return staff;
}
