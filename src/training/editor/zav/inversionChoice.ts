import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import type { DrillType } from "../../../drills/DrillType";
import { DrillTypeHelper } from "../../../drills/DrillTypeHelper";
import { ChordType } from "../../../music/pitch/ChordType";
import type { ChoiceRules } from "../ChoiceRules";

interface InversionChoice {
  /** The chords that are asked in their inversions too. */
  readonly inverted: readonly ChordType[];
  /** The inversions that are never asked of them, in ascending order; 0 is the root position. */
  readonly excluded: readonly number[];
}

/** Triads and seventh chords. Those that divide the octave evenly sound the same in every inversion. */
export function canBeInverted(chord: ChordType, type: DrillType): boolean {
  const isSymmetric = chord === ChordType.Augmented || chord === ChordType.DiminishedSeventh;
  return chord <= ChordType.DominantSeventhFlatFive && !(isSymmetric && DrillTypeHelper.isASoundDrill(type));
}

export function getInvertibleChords(drill: CustomDrill): readonly ChordType[] {
  return drill.getPropertyArray("chords")?.filter((chord) => canBeInverted(chord, drill.type)) ?? [];
}

/** The inversions that at least one of the chords has. */
export function getInversions(chords: readonly ChordType[]): readonly number[] {
  if (chords.length === 0) return [];
  return chords.some((chord) => chord >= ChordType.MajorSeventh) ? [0, 1, 2, 3] : [0, 1, 2];
}

/** An inversion that none of the chords has has no button, and so cannot stay excluded. */
function createChoice(inverted: readonly ChordType[], isExcluded: (inversion: number) => boolean): InversionChoice {
  return { inverted, excluded: getInversions(inverted).filter(isExcluded) };
}

export function toggleInvertedChord(choice: InversionChoice, clicked: ChordType, drill: CustomDrill): InversionChoice {
  const inverted = getInvertibleChords(drill).filter(
    (chord) => choice.inverted.includes(chord) !== (chord === clicked),
  );
  return createChoice(inverted, (inversion) => choice.excluded.includes(inversion));
}

export function toggleInversion({ inverted, excluded }: InversionChoice, clicked: number): InversionChoice {
  return createChoice(inverted, (inversion) => excluded.includes(inversion) !== (inversion === clicked));
}

/** Reads the inversions of `source` that hold for the chords of `drill`. */
export function readStoredInversions(drill: CustomDrill, source: CustomDrill): InversionChoice {
  const inverted = getInvertibleChords(drill).filter((chord) => source.getPropertyArray("inversions")?.includes(chord));
  return createChoice(
    inverted,
    (inversion) => source.getPropertyArray("excludedInversions")?.includes(inversion) ?? false,
  );
}

export function applyInversions({ inverted, excluded }: InversionChoice, into: CustomDrill): void {
  into.setProperty("inversions", inverted);
  into.setProperty("excludedInversions", excluded);
}

/** How many inversions of a chord are left to tell apart. */
function countInversions(chord: ChordType, excluded: readonly number[], type: DrillType): number {
  const kept = getInversions([chord]).filter((inversion) => !excluded.includes(inversion));
  // The two halves of its octave are alike, and so its second and third inversion sound like the positions before them.
  const soundsTwice = chord === ChordType.DominantSeventhFlatFive && DrillTypeHelper.isASoundDrill(type);
  return new Set(soundsTwice ? kept.map((inversion) => inversion % 2) : kept).size;
}

export const inversionChoice: ChoiceRules<InversionChoice> = {
  read(drill, remembered) {
    // Both lists from one drill: that a drill excludes nothing is a choice too.
    const choice = readStoredInversions(drill, drill.getPropertyArray("inversions") ? drill : remembered);
    const invertible = getInvertibleChords(drill);
    return invertible.length === 1 ? { ...choice, inverted: invertible } : choice;
  },

  findProblem({ inverted, excluded }, { type }) {
    const kept = inverted.map((chord) => countInversions(chord, excluded, type));
    if (inverted.length === 1 && !DrillTypeHelper.isASpellingDrill(type) && kept[0]! < 2) {
      return { key: "custom_drill_at_least_two_inversions" };
    }
    return kept.includes(0) ? { key: "custom_drill_all_inversions_excluded" } : undefined;
  },

  apply: applyInversions,
};
