import { Bar } from "../../../../music/rhythm/Bar";
import type { PositionedStaff } from "../../../../music/staff/PositionedStaff";
import type { RhythmDrillState } from "../../RhythmDrillState";
import { getVoices } from "../../writing/staves";

/** The staves of a reading, each of which goes on where the one before ends. */
export class StaffStream {
  /** Those that are made so far. */
  readonly staves: PositionedStaff[] = [];
  /** How many there will be. */
  readonly length: number;
  /** For how many bars the last meter has lasted. */
  private barsInMeter = 0;

  constructor(private readonly state: RhythmDrillState) {
    this.length = state.config.numberOfQuestions || Infinity;
  }

  /** Makes staves until there are so many, or all. False when one could not be made: the user has been led back. */
  generateUpTo(count: number): boolean {
    const { staves } = this;
    while (staves.length < Math.min(count, this.length)) {
      const number = staves.length + 1;
      const staff = this.state.getStaff(number, staves.at(-1), {
        isLastQuestion: number === this.length,
        barsWithSameTimeSignature: this.barsInMeter,
      });
      if (!staff) return false;
      let meter = staves.at(-1)?.getLastBar()?.timeSignature;
      for (const { timeSignature } of staff.getBarsOfStaff(0)) {
        this.barsInMeter = timeSignature.equals(meter) ? this.barsInMeter + 1 : 1;
        meter = timeSignature;
      }
      staves.push(staff);
    }
    return true;
  }

  /** Counts the staves that can be played and drawn. The last may still be tied to the next, or announce its meter. */
  getNumberOfSettledStaves(): number {
    return this.staves.length === this.length ? this.length : this.staves.length - 1;
  }

  /** For each voice of a settled staff, for how long a note that is tied over sounds on in the next one. */
  getTieExtensions(index: number): number[] {
    const next = this.staves[index + 1];
    if (!next) return [];
    const { isTwoVoice, config } = this.state;
    const timing = {
      swing: config.swingEighths,
      tieExtensionNanos: next.isFalloutNoteDisplayed() ? next.getFalloutNoteDuration() : 0,
    };
    return getVoices(isTwoVoice).map((voice) => Bar.getLinkedNoteValuesDuration(next.getBarsOfStaff(voice), timing));
  }
}
