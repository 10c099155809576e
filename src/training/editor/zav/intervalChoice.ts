/*
 * Reads the intervals of a drill as a weighted choice, checks their number, and stores them again
 * as two parallel lists of numbers and qualities. For sound drills it also finds pairs that sound
 * alike, which the size check in findProblem does not cover.
 */
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import type { DrillType } from "../../../drills/DrillType";
import { DrillTypeHelper } from "../../../drills/DrillTypeHelper";
import { Interval } from "../../../music/pitch/Interval";
import { IntervalNumber } from "../../../music/pitch/IntervalNumber";
import { MusicItemNames } from "../../../music/pitch/MusicItemNames";
import type { EditorWarning } from "../EditorWarning";
import type { ChoiceRules } from "../ChoiceRules";
import { applyWeights, readWeights, type Weights } from "./weights";

const writtenIntervals = Interval.parseList("m2 M2 A2 d3 m3 M3 A3 d4 P4 A4 d5 P5 A5 d6 m6 M6 A6 d7 m7 M7 A7");
/**
 * The written intervals are taken over as the same objects, because choices and comparisons go by
 * identity, not by name.
 */
const heardIntervals = [...writtenIntervals, ...Interval.parseList("P8 m9 M9")];

/** In the order of the grid. A choice is keyed by these very objects. */
export function getOfferedIntervals(type: DrillType): readonly Interval[] {
  return DrillTypeHelper.isASoundDrill(type) ? heardIntervals : writtenIntervals;
}

/** A ninth is compound as it is, and cannot be widened by another octave. */
export function hasNinths(drill: CustomDrill): boolean {
  return drill.getPropertyArray("numbers")?.includes(IntervalNumber.Ninth) ?? false;
}

/** Why an interval cannot join the others: no ear tells two that sound alike apart. */
export function findEnharmonics(
  choice: Weights<Interval>,
  clicked: Interval,
  type: DrillType,
): EditorWarning | undefined {
  // An interval that is already chosen would otherwise be found as its own twin.
  if (!DrillTypeHelper.isASoundDrill(type) || choice.has(clicked)) return undefined;
  // An augmented fourth and a diminished fifth, for example, both have six semitones.
  const twin = [...choice.keys()].find((chosen) => chosen.numberOfSemitones() === clicked.numberOfSemitones());
  if (!twin) return undefined;
  // Filtering the full list names the two in grid order, whichever was clicked last.
  const [interval1, interval2] = heardIntervals
    .filter((interval) => interval === twin || interval === clicked)
    .map((interval) => MusicItemNames.getIntervalName(interval));
  return { key: "custom_drill_enharmonics_warning", values: { interval1: interval1!, interval2: interval2! } };
}

export const intervalChoice: ChoiceRules<Weights<Interval>> = {
  read(drill, remembered) {
    const source = drill.getPropertyArray("numbers") ? drill : remembered;
    const numbers = source.getPropertyArray("numbers") ?? [];
    const qualities = source.getPropertyArray("qualities") ?? [];
    // Number and quality must match at the same place. Searched separately, a stored m2 and M3
    // would also seem to contain M2 and m3.
    return readWeights(source, getOfferedIntervals(drill.type), (interval) =>
      numbers.findIndex(
        (number, place) => number === interval.getNumber() && qualities[place] === interval.getQuality(),
      ),
    );
  },

  findProblem({ size }, { type }) {
    if (DrillTypeHelper.isASpellingDrill(type)) {
      return size < 1 ? { key: "custom_drill_no_interval_selected" } : undefined;
    }
    return size < 2 ? { key: "custom_drill_not_enough_intervals_selected" } : undefined;
  },

  apply(choice, into) {
    // Both lists follow the order of the same keys, which keeps each number beside its quality.
    const numbers = [...choice.keys()].map((interval) => interval.getNumber());
    const qualities = [...choice.keys()].map((interval) => interval.getQuality());
    into.setProperty("numbers", numbers);
    into.setProperty("qualities", qualities);
    applyWeights(choice, into);
    // This has to follow the writing of the numbers, since hasNinths reads them from the drill.
    if (hasNinths(into) && into.getProperty("compound", 0) > 0) into.deleteProperty("compound");
  },
};
