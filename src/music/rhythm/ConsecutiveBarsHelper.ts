import type { Bar } from "./Bar";
import type { TimeSignature } from "./TimeSignature";

/** Sets what a bar takes over from the bar before it. */
export const ConsecutiveBarsHelper = {
  /** The meter is printed where a staff begins and where it changes. */
  setDisplayTimeSignature(bar: Bar, previousBar: Bar | undefined, isFirstBar: boolean): void {
    bar.setDisplayTimeSignature(isFirstBar || !previousBar || !bar.timeSignature.equals(previousBar.timeSignature));
  },

  /** Note values keep their durations, unless the equation above the bar says that the beat does. */
  setTempo(bar: Bar, previousBar: Bar | undefined): void {
    if (!previousBar) return;
    const { timeSignature, mixedMeterHelper: equation } = bar;
    const keepsBeat =
      timeSignature.equals(previousBar.timeSignature) ||
      (equation !== undefined && !equation.firstNoteValue.equals(equation.secondNoteValue));
    bar.setTempo(
      keepsBeat
        ? previousBar.tempo
        : ConsecutiveBarsHelper.getEqualNoteDurationTempo(timeSignature, previousBar.timeSignature, previousBar.tempo),
    );
  },

  /** The tempo at which an eighth lasts as long as it did in the meter before. It is not rounded. */
  getEqualNoteDurationTempo(timeSignature: TimeSignature, previous: TimeSignature, tempo: number): number {
    return (
      (tempo * getNotesPerBeat(previous) * timeSignature.denominator) /
      (getNotesPerBeat(timeSignature) * previous.denominator)
    );
  },
};

/** How many notes of the meter's denominator its tempo counts as one. */
const getNotesPerBeat = (timeSignature: TimeSignature) => (timeSignature.isCompoundTimeSignature() ? 3 : 1);
