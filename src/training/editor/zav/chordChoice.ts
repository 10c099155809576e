/*
 * Reads the chords of a drill as a weighted choice, tells what keeps that choice from being used,
 * and writes it back. The drill type decides which chords are offered and how many are needed or
 * allowed. Whether there are inversions is part of this choice, but their details are read,
 * checked and stored by the inversion rules, which work on the same drill.
 */
import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import type { DrillType } from "../../../drills/DrillType";
import { DrillTypeHelper } from "../../../drills/DrillTypeHelper";
import { ChordType } from "../../../music/pitch/ChordType";
import type { EditorWarning } from "../EditorWarning";
import type { ChoiceRules } from "../ChoiceRules";
import { applyInversions, canBeInverted, inversionChoice, readStoredInversions } from "./inversionChoice";
import { applyWeights, readWeights, type Weights } from "./weights";

interface ChordChoice {
  /**
   * The keys are the chosen chords, so the size is their number.
   */
  readonly chords: Weights<ChordType>;
  /** Which chords are inverted, and how, is chosen on the next step. */
  readonly withInversions: boolean;
}

/**
 * These open the longer list for sound drills too, so a chord added here is offered in both.
 */
const writtenChords = [
  ChordType.Major,
  ChordType.Minor,
  ChordType.Augmented,
  ChordType.Diminished,
  ChordType.MajorSeventh,
  ChordType.DominantSeventh,
  ChordType.MinorSeventh,
  ChordType.MinorMajorSeventh,
  ChordType.HalfDiminishedSeventh,
  ChordType.DiminishedSeventh,
  ChordType.AugmentedMajorSeventh,
  ChordType.AugmentedSeventh,
  ChordType.DominantSeventhFlatFive,
  ChordType.SuspendedSecond,
  ChordType.AddedSecond,
  ChordType.MinorAddedSecond,
  ChordType.SuspendedFourth,
  ChordType.AddedFourth,
  ChordType.MinorAddedFourth,
  ChordType.SuspendedSecondDominantSeventh,
  ChordType.SuspendedSecondMajorSeventh,
  ChordType.SuspendedFourthDominantSeventh,
  ChordType.SuspendedFourthMajorSeventh,
  ChordType.Sixth,
  ChordType.MinorSixth,
  ChordType.SixNine,
  ChordType.MinorSixNine,
  ChordType.MajorNinth,
  ChordType.DominantNinth,
  ChordType.MinorNinth,
  ChordType.DominantFlatNinth,
  ChordType.DominantSharpNinth,
];

const heardChords = [
  ...writtenChords,
  ChordType.MajorEleventh,
  ChordType.DominantEleventh,
  ChordType.MinorEleventh,
  ChordType.MajorSharpEleventh,
  ChordType.DominantSharpEleventh,
  ChordType.MajorThirteenth,
  ChordType.DominantThirteenth,
  ChordType.MinorThirteenth,
  ChordType.MinorSeventhFlatThirteenth,
  ChordType.DominantFlatThirteenth,
  ChordType.MinorSeventhFlatNinthFlatThirteenth,
  ChordType.DominantFlatNinthFlatThirteenth,
];

/** In the order of the grid. */
export function getOfferedChords(type: DrillType): readonly ChordType[] {
  return DrillTypeHelper.isASoundDrill(type) ? heardChords : writtenChords;
}

export const chordChoice: ChoiceRules<ChordChoice> = {
  read(drill, remembered) {
    // Chords, weights and inversions all come from one drill. Weights are found by a chord's place
    // in the stored list, so those of another drill would land on the wrong chords.
    const source = drill.getPropertyArray("chords") ? drill : remembered;
    const chords = source.getPropertyArray("chords") ?? [];
    return {
      chords: readWeights(source, getOfferedChords(drill.type), (chord) => chords.indexOf(chord)),
      withInversions: source.getPropertyArray("inversions") !== undefined,
    };
  },

  findProblem(choice, { type }) {
    const problem = findCountProblem(choice, type);
    if (problem || !choice.withInversions) return problem;
    // One invertible chord is enough; the others may stay as they are.
    const isAnyInvertible = [...choice.chords.keys()].some((chord) => canBeInverted(chord, type));
    return isAnyInvertible ? undefined : { key: "custom_drill_no_inversions_enabled_chord_selected" };
  },

  apply({ chords, withInversions }, into) {
    // The chords have to be written before the inversions are read from the same drill below. With
    // the old list still in place, chords just deselected would keep their inversions.
    into.setProperty("chords", [...chords.keys()]);
    applyWeights(chords, into);
    // Read anew, which drops the chords that are no longer chosen.
    applyInversions(withInversions ? readStoredInversions(into, into) : { inverted: [], excluded: [] }, into);
  },
};

/** Whether a drill can be stored as it stands, without its inversion step having been passed again. */
export function isPlayableChordDrill(drill: CustomDrill): boolean {
  // The drill also stands in as the remembered one, so that nothing missing from it is filled in
  // from elsewhere.
  const inversionProblem = inversionChoice.findProblem(readStoredInversions(drill, drill), drill);
  return !inversionProblem && !chordChoice.findProblem(chordChoice.read(drill, drill), drill);
}

function findCountProblem(
  { chords: { size }, withInversions }: ChordChoice,
  type: DrillType,
): EditorWarning | undefined {
  const isSpelling = DrillTypeHelper.isASpellingDrill(type);
  // One chord is a drill when it has to be spelled, or when its inversions have to be told apart.
  const isOneEnough = isSpelling || withInversions;
  if (isOneEnough && size < 1) return { key: "custom_drill_no_chord_selected" };
  if (!isOneEnough && size < 2) return { key: "custom_drill_not_enough_chords_selected" };
  // The answers have to fit on the wheels, and inversions take the small one.
  const { maximumChordsOnBigWheel: maxChordsWithInversions, maximumChordsOnSmallWheel } = AppConfig[AppId.ZAV];
  // Without inversions both wheels can hold chords. If they had 10 and 5 places, 12 chords would
  // pass without inversions but be too many with them.
  const maxChords = maxChordsWithInversions + maximumChordsOnSmallWheel;
  // Spelling drills have no upper limit, as their answers are not picked from the wheels.
  if (isSpelling || size <= (withInversions ? maxChordsWithInversions : maxChords)) return undefined;
  return { key: "custom_drill_too_many_chords_selected", values: { maxChords, maxChordsWithInversions } };
}
