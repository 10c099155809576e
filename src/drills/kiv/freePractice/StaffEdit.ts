import type { AskForMeter } from "../../../music/rhythm/meterChanges";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { GrowingStaff } from "../writing/GrowingStaff";
import { getVoices } from "../writing/staves";

/** The writing on one staff of a piece. */
export class StaffEdit extends GrowingStaff {
  constructor(
    private readonly original: PositionedStaff,
    private readonly previousStaff: PositionedStaff | undefined,
    multipleTimeSignatures: boolean,
    askForMeter: AskForMeter,
  ) {
    const keepMeter: AskForMeter = (_, onChosen) => onChosen(this.staff.getBar(0, 0).timeSignature, undefined);
    super(original.getBars(), original.isTwoStaffSystem(), {
      nextBar: multipleTimeSignatures ? askForMeter : keepMeter,
      firstBar: !previousStaff || multipleTimeSignatures ? askForMeter : undefined,
      barBefore: previousStaff?.getLastBar(),
    });
  }

  /** Writes the copy back, without blank bars at its end. It decides about the ties that lead into it. */
  finish(): void {
    this.original.setBars(this.trim());
    for (const voice of getVoices(this.twoVoices)) {
      const barBefore = this.previousStaff?.getLastBarOfStaff(voice);
      barBefore?.removeEndingTie();
      if (this.staff.getBar(voice, 0).isStartingWithATie()) barBefore?.addEndingTie();
    }
  }
}
