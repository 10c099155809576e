import { Bar } from "../../../music/rhythm/Bar";
import { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { Staff } from "../../../music/staff/Staff";

/** Creates a staff of these bars. With two voices, the bars of the first and the second take turns. */
export function createStaff(bars: Bar[], twoVoices: boolean): PositionedStaff {
  const staff = new PositionedStaff(twoVoices);
  staff.setBars(bars);
  staff.done();
  return staff;
}

/** One bar of blanks, in the meter in which the staff before ends. */
export function createBlankStaff(previous: Staff | undefined, twoVoices: boolean): PositionedStaff {
  return createStaff(blankBarsLike(new Bar(previous?.getLastBar()?.timeSignature), twoVoices), twoVoices);
}

/** One for each voice. */
export function blankBarsLike(model: Bar, twoVoices: boolean): Bar[] {
  return getVoices(twoVoices).map(() => blankCopyOf(model));
}

export function blankCopyOf(bar: Bar): Bar {
  const copy = bar.clone();
  copy.clearAndFillWithBlanks();
  return copy;
}

/** As a staff counts them. */
export const getVoices = (twoVoices: boolean): readonly number[] => (twoVoices ? [0, 1] : [0]);
