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

/** The inversions of a chord that are left to ask for. */
const listKept = (chord: ChordType, excluded: readonly number[]) =>
  getInversions([chord]).filter((inversion) => !excluded.includes(inversion));

/**
 * Whether nobody could tell these inversions of a chord apart by ear. The two halves of the octave of a seventh chord with a
 * flat fifth are alike, and so its second and third inversion sound like the positions before them.
 */
function soundAlike(chord: ChordType, inversions: readonly number[], type: DrillType): boolean {
  const soundsTwice = chord === ChordType.DominantSeventhFlatFive && DrillTypeHelper.isASoundDrill(type);
  return soundsTwice && new Set(inversions.map((inversion) => inversion % 2)).size === 1;
}

export const inversionChoice: ChoiceRules<InversionChoice> = {
  read(drill, remembered) {
    // Both lists from one drill: that a drill excludes nothing is a choice too.
    const choice = readStoredInversions(drill, drill.getPropertyArray("inversions") ? drill : remembered);
    const invertible = getInvertibleChords(drill);
    return invertible.length === 1 ? { ...choice, inverted: invertible } : choice;
  },

  findProblem({ inverted, excluded }, { type }) {
    const kept = inverted.map((chord) => listKept(chord, excluded));
    if (inverted.length === 1 && !DrillTypeHelper.isASpellingDrill(type)) {
      if (kept[0]!.length < 2) return { key: "custom_drill_at_least_two_inversions" };
      if (soundAlike(inverted[0]!, kept[0]!, type)) return { key: "custom_drill_inversions_sound_alike" };
    }
    return kept.some(({ length }) => length === 0) ? { key: "custom_drill_all_inversions_excluded" } : undefined;
  },

  apply: applyInversions,
};
