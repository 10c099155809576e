import type { Bar } from "./Bar";
import { MixedMeterHelper } from "./MixedMeterHelper";
import { MixedMetersType } from "./MixedMetersType";
import type { TimeSignature } from "./TimeSignature";

/** How a bar follows one in another meter. Without a link the note values keep their durations, and nothing is printed. */
export type MeterLink = MixedMetersType.EqualNoteDurations | MixedMetersType.EqualBeats;

/**
 * Has the user choose the meter of a bar and, where it matters, its link. `onChosen` is not called if they do not. The
 * choice begins at `present`, which is absent for a new bar: that begins at the meter of the previous one.
 */
export type AskForMeter = (
  previousBar: Bar | undefined,
  onChosen: (timeSignature: TimeSignature, equation: MixedMeterHelper | undefined) => void,
  present?: TimeSignature,
) => void;

/** Whether keeping the beat would sound different from keeping the note values. */
export function shouldAskForAMixedMeter(previousBar: Bar | undefined, timeSignature: TimeSignature): boolean {
  if (!previousBar) return false;
  const { firstNoteValue, secondNoteValue } = MixedMeterHelper.getEqualBeatHelper(
    previousBar.timeSignature,
    timeSignature,
  );
  return !firstNoteValue.equals(secondNoteValue);
}

/** Returns the equation that is printed above the first bar of the new meter. */
export function getEquation(link: MeterLink, previous: TimeSignature, next: TimeSignature): MixedMeterHelper {
  return link === MixedMetersType.EqualBeats
    ? MixedMeterHelper.getEqualBeatHelper(previous, next)
    : MixedMeterHelper.getEqualNoteDurationHelper(previous, next);
}

/** For a bar that has come to follow another one: it is linked in the way it was, if that still needs saying. */
export function renewEquation(previousBar: Bar | undefined, bar: Bar): void {
  const { timeSignature, mixedMeterHelper: equation } = bar;
  if (!equation) return;
  const { EqualNoteDurations, EqualBeats } = MixedMetersType;
  const link = equation.firstNoteValue.equals(equation.secondNoteValue) ? EqualNoteDurations : EqualBeats;
  const isNeeded = previousBar && shouldAskForAMixedMeter(previousBar, timeSignature);
  bar.setMixedMeterHelper(isNeeded ? getEquation(link, previousBar.timeSignature, timeSignature) : undefined);
}
