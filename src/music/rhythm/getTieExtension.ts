import { TimedSequence } from "./TimedSequence";

/**
 * By how much a tie over the bar line lengthens the last note of a bar. The bars of one voice are `step` places apart.
 * Behind the last one there is the closing note of the staff, or `lengthBehindTheEnd`.
 */
export function getTieExtension(
  bars: readonly TimedSequence[],
  index: number,
  step: number,
  hasFalloutNote: boolean,
  swingEighths: boolean,
  lengthBehindTheEnd = 0,
): number {
  const bar = bars[index]!;
  if (!bar.isEndingWithATie()) return 0;
  const next = index + step;
  if (next >= bars.length) return hasFalloutNote ? bar.getFalloutNoteDuration() : lengthBehindTheEnd;
  return TimedSequence.getLinkedNoteValuesDuration(hasFalloutNote, swingEighths, next, step, bars, lengthBehindTheEnd);
}
