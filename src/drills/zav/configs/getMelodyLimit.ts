import { IntervalNumber } from "../../../music/pitch/IntervalNumber";
import type { Scale } from "../../../music/pitch/Scale";
import { DictationNoteLimit } from "./DictationNoteLimit";

const { Fourth, Fifth, Seventh } = IntervalNumber;

const chromaticLimits: Readonly<Record<DictationNoteLimit, number>> = {
  [DictationNoteLimit.Tonic]: 0,
  [DictationNoteLimit.SecondBelow]: -2,
  [DictationNoteLimit.FourthBelow]: -5,
  [DictationNoteLimit.FifthBelow]: -7,
  [DictationNoteLimit.OctaveBelow]: -12,
  [DictationNoteLimit.FifthAbove]: 7,
  [DictationNoteLimit.SeventhAbove]: 11,
  [DictationNoteLimit.OctaveAbove]: 12,
  [DictationNoteLimit.TwelfthAbove]: 19,
  [DictationNoteLimit.FifteenthAbove]: 24,
};

/** Counts the notes of the scale between the tonic and a limit; without a scale, the semitones. Down is negative. */
export function getMelodyLimit(limit: DictationNoteLimit, scale?: Scale): number {
  if (!scale) return chromaticLimits[limit];
  // By their letters: in a scale without a fifth the melody goes as far as the notes inside it.
  const numbers = scale.getIntervals().map((interval) => interval.getNumber());
  const octave = numbers.length + 1;
  const countUpTo = (highest: IntervalNumber) => numbers.filter((number) => number <= highest).length;
  const countDownTo = (lowest: IntervalNumber) => numbers.filter((number) => number >= lowest).length;
  switch (limit) {
    case DictationNoteLimit.Tonic:
      return 0;
    case DictationNoteLimit.SecondBelow:
      return 0 - countDownTo(Seventh);
    case DictationNoteLimit.FourthBelow:
      return 0 - countDownTo(Fifth);
    case DictationNoteLimit.FifthBelow:
      return 0 - countDownTo(Fourth);
    case DictationNoteLimit.OctaveBelow:
      return -octave;
    case DictationNoteLimit.FifthAbove:
      return countUpTo(Fifth);
    case DictationNoteLimit.SeventhAbove:
      return countUpTo(Seventh);
    case DictationNoteLimit.OctaveAbove:
      return octave;
    case DictationNoteLimit.TwelfthAbove:
      return octave + countUpTo(Fifth);
    case DictationNoteLimit.FifteenthAbove:
      return 2 * octave;
  }
}
