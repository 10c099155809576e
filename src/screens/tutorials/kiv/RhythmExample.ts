import type { Bar } from "../../../music/rhythm/Bar";
import { MixedMeterHelper } from "../../../music/rhythm/MixedMeterHelper";
import { parseBars, parseTimeSignature } from "../../../music/rhythm/rhythmNotation";
import { PositionedStaff } from "../../../music/staff/PositionedStaff";

/** Bars in one meter, written as `parseBars` reads them. The tempo counts as that of a drill does. */
type Passage = readonly [meter: string, tempo: number, rhythm: string];

/** The staff of a tutorial page, and what is heard of it. */
export interface RhythmExample {
  readonly sound: "silent" | "metronome" | "rhythm" | "swing";
  readonly passages: readonly Passage[];
  readonly hidesMeter?: boolean;
  /** Prints above a change of meter that the beat stays the same. */
  readonly showsEqualBeats?: boolean;
}

export function createExampleStaff({ passages, hidesMeter, showsEqualBeats }: RhythmExample): PositionedStaff {
  const staff = new PositionedStaff();
  let previous: Bar | undefined;
  for (const bar of passages.flatMap(([meter, tempo, rhythm]) => parseBars(rhythm, parseTimeSignature(meter), tempo))) {
    if (hidesMeter) bar.setDisplayTimeSignature(false);
    if (showsEqualBeats && previous) {
      bar.setMixedMeterHelper(MixedMeterHelper.getEqualBeatHelper(previous.timeSignature, bar.timeSignature));
    }
    staff.addBar(bar);
    previous = bar;
  }
  staff.done();
  return staff;
}
