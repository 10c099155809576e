import { Log } from "../../../core/errors/Log";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { setTempo } from "./chooseMeter";
import { createStaff, drawSparseStaff, drawStaff, getContinuedStaff, type StaffCommission } from "./drawStaff";

/** Makes the staves of rhythm drills. */
export const DrillStaffGenerator = {
  /**
   * The staff of a question: a copy when it is written in advance, otherwise drawn by chance. Absent when no bar can be
   * made of the drill's elements and no question is written.
   *
   * The previous staff of a reading may get a tie or a cautionary meter at its end, and then has to be drawn again.
   */
  getStaff(commission: StaffCommission): PositionedStaff | undefined {
    const { config, question } = commission;
    const drawn = config.isFixed(question) ? undefined : (drawStaff(commission) ?? drawSparseStaff(commission));
    const staff = drawn ?? (config.isFixed() ? copyStaff(commission) : undefined);
    if (!staff) {
      Log.I("DrillStaffGenerator: bar generation failed due to a drill config error");
      return undefined;
    }
    const meter = staff.getBars()[0]?.timeSignature;
    const continued = getContinuedStaff(commission);
    if (continued?.getLastBar()?.timeSignature.equals(meter) === false) continued.setCautionaryTimeSignature(meter);
    staff.done();
    return staff;
  },
};

function copyStaff(commission: StaffCommission): PositionedStaff {
  const { config, question } = commission;
  const questions = config.questions!;
  // Where nothing can be drawn behind the last one, the first comes again.
  const bars = questions[(question - 1) % questions.length]!.map((bar) => bar.clone());
  const staff = createStaff(bars, commission);
  let previous = getContinuedStaff(commission)?.getLastBarOfStaff(0);
  for (const [index, bar] of staff.getBarsOfStaff(0).entries()) {
    setTempo(config, bar, previous);
    if (staff.isTwoStaffSystem()) staff.getBar(1, index).setTempo(bar.tempo);
    previous = bar;
  }
  return staff;
}
