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

  /** True when whole voices were erased, and nothing was written. */
  hasOnlyErased(): boolean {
    const { original, staff } = this;
    const voices = getVoices(this.twoVoices);
    const isUnchanged = (voice: number) => {
      const before = original.getBarsOfStaff(voice);
      return staff.getBarsOfStaff(voice).every((bar, index) => bar.equals(before[index]));
    };
    return (
      voices.some((voice) => isVoiceBlank(staff, voice) && !isVoiceBlank(original, voice)) &&
      voices.every((voice) => isVoiceBlank(staff, voice) || isUnchanged(voice))
    );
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

const isVoiceBlank = (staff: PositionedStaff, voice: number) =>
  staff.getBarsOfStaff(voice).every((bar) => bar.isOnlyBlanksOrEmpty());
