import type { Bar } from "../../../music/rhythm/Bar";
import { ConsecutiveBarsHelper } from "../../../music/rhythm/ConsecutiveBarsHelper";
import { renewEquation } from "../../../music/rhythm/meterChanges";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { getVoices } from "../writing/staves";

/** Makes one piece of the staves: meters are announced, ties lead on, and each bar's tempo follows from the first's. */
export function layoutStaves(staves: readonly PositionedStaff[], tempo: number): void {
  for (const [index, staff] of staves.entries()) {
    const nextMeter = staves[index + 1]?.getBar(0, 0).timeSignature;
    staff.setCautionaryTimeSignature(nextMeter?.equals(staff.getLastBar()?.timeSignature) ? undefined : nextMeter);

    for (const voice of getVoices(staff.isTwoStaffSystem())) {
      let previous = staves[index - 1]?.getLastBarOfStaff(voice);
      if (previous) continueFrom(previous, staff.getBar(voice, 0));
      else beginWith(staff.getBar(voice, 0), tempo);
      for (const [place, bar] of staff.getBarsOfStaff(voice).entries()) {
        ConsecutiveBarsHelper.setDisplayTimeSignature(bar, previous, place === 0);
        ConsecutiveBarsHelper.setTempo(bar, previous);
        previous = bar;
      }
    }
    staff.done();
  }
}

function beginWith(bar: Bar, tempo: number): void {
  bar.setTempo(tempo);
  // No note leads into this tie, so the note behind it would never be struck.
  bar.removeStartingTie();
}

/** The staff before decides about the tie between them. It may also end in another meter than it used to. */
function continueFrom(previous: Bar, bar: Bar): void {
  // From a rest, too, no note leads into a tie.
  if (!previous.getLastNoteValue()?.isNote()) previous.removeEndingTie();
  if (previous.isEndingWithATie()) bar.addStartingTie();
  else bar.removeStartingTie();
  renewEquation(previous, bar);
}
