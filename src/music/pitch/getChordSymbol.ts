import { ChordType } from "./ChordType";

/** How chords are written, the raised part in braces. The compact form, where it differs, raises less. */
const symbols: Readonly<Record<ChordType, readonly [symbol: string, compact?: string]>> = {
  [ChordType.Major]: ["M"],
  [ChordType.Minor]: ["m"],
  [ChordType.Augmented]: ["+"],
  [ChordType.Diminished]: ["°"],
  [ChordType.MajorSeventh]: ["M{7}"],
  [ChordType.DominantSeventh]: ["{7}", "7"],
  [ChordType.MinorSeventh]: ["m{7}"],
  [ChordType.MinorMajorSeventh]: ["m{M7}"],
  [ChordType.HalfDiminishedSeventh]: ["{Ø}", "Ø"],
  [ChordType.DiminishedSeventh]: ["°{7}", "°7"],
  [ChordType.AugmentedMajorSeventh]: ["+{M7}"],
  [ChordType.AugmentedSeventh]: ["+{7}"],
  [ChordType.DominantSeventhFlatFive]: ["{7b5}", "7{b5}"],
  [ChordType.SuspendedSecond]: ["{sus2}", "sus2"],
  [ChordType.AddedSecond]: ["{add2}", "add2"],
  [ChordType.MinorAddedSecond]: ["m{add2}"],
  [ChordType.SuspendedFourth]: ["{sus4}", "sus4"],
  [ChordType.AddedFourth]: ["{add4}", "add4"],
  [ChordType.MinorAddedFourth]: ["m{add4}"],
  [ChordType.Sixth]: ["{6}", "6"],
  [ChordType.MinorSixth]: ["m{6}"],
  [ChordType.SixNine]: ["{6/9}", "6/9"],
  [ChordType.MinorSixNine]: ["m{6/9}"],
  [ChordType.MajorNinth]: ["M{9}"],
  [ChordType.MinorNinth]: ["m{9}"],
  [ChordType.DominantNinth]: ["{9}", "9"],
  [ChordType.DominantFlatNinth]: ["{7b9}", "7{b9}"],
  [ChordType.DominantSharpNinth]: ["{7#9}", "7{#9}"],
  [ChordType.MajorEleventh]: ["M{11}"],
  [ChordType.DominantEleventh]: ["{11}", "11"],
  [ChordType.MinorEleventh]: ["m{11}"],
  [ChordType.MajorSharpEleventh]: ["M{#11}"],
  [ChordType.DominantSharpEleventh]: ["{#11}", "#11"],
  [ChordType.MajorThirteenth]: ["M{13}"],
  [ChordType.MinorThirteenth]: ["m{13}"],
  [ChordType.DominantThirteenth]: ["{13}", "13"],
  [ChordType.MinorSeventhFlatThirteenth]: ["m{7b13}"],
  [ChordType.DominantFlatThirteenth]: ["{7b13}", "7{b13}"],
  [ChordType.MinorSeventhFlatNinthFlatThirteenth]: ["m{7b9b13}"],
  [ChordType.DominantFlatNinthFlatThirteenth]: ["{7b9b13}", "7{b9b13}"],
  [ChordType.SuspendedSecondDominantSeventh]: ["{7sus2}", "7{sus2}"],
  [ChordType.SuspendedSecondMajorSeventh]: ["{M7sus2}", "M7{sus2}"],
  [ChordType.SuspendedFourthDominantSeventh]: ["{7sus4}", "7{sus4}"],
  [ChordType.SuspendedFourthMajorSeventh]: ["{M7sus4}", "M7{sus4}"],
};

/** The symbol of a chord without its root. `prefix` and `suffix` enclose the raised part. */
export function getChordSymbol(type: ChordType, prefix: string, suffix: string, isCompact: boolean): string {
  const [symbol, compact = symbol] = symbols[type];
  return (isCompact ? compact : symbol).replace("{", prefix).replace("}", suffix);
}
