/*
 * Decides which scales a drill may ask: how a click changes the selection, where a selection is
 * read from, when it is refused and how it is stored. Clicking and reading both filter
 * `offeredScales`, so a selection keeps the order of that list and holds no duplicates.
 */
import { DrillTypeHelper } from "../../../drills/DrillTypeHelper";
import { ScaleType } from "../../../music/pitch/ScaleType";
import type { ChoiceRules } from "../ChoiceRules";

/** In the order of the list. */
export const offeredScales: readonly ScaleType[] = [
  ScaleType.Major,
  ScaleType.NaturalMinor,
  ScaleType.HarmonicMinor,
  ScaleType.MelodicMinor,
  ScaleType.MajorPentatonic,
  ScaleType.MinorPentatonic,
  ScaleType.Blues,
  ScaleType.Ionian,
  ScaleType.Dorian,
  ScaleType.Phrygian,
  ScaleType.Lydian,
  ScaleType.Mixolydian,
  ScaleType.Aeolian,
  ScaleType.Locrian,
  ScaleType.Diminished,
  ScaleType.DominantDiminished,
  ScaleType.WholeTone,
  ScaleType.DorianFlat2,
  ScaleType.LydianAugmented,
  ScaleType.LydianDominant,
  ScaleType.MixolydianFlat6,
  ScaleType.HalfDiminished,
  ScaleType.AlteredDominant,
  ScaleType.LocrianNatural6,
  ScaleType.IonianSharp5,
  ScaleType.UkrainianDorian,
  ScaleType.PhrygianDominant,
  ScaleType.LydianSharp2,
  ScaleType.AlteredDiminished,
  ScaleType.DoubleHarmonic,
  ScaleType.HungarianMinor,
];

/** One scale under two names: a drill could not say which of them it means. */
const twins: Readonly<Partial<Record<ScaleType, ScaleType>>> = {
  [ScaleType.Major]: ScaleType.Ionian,
  [ScaleType.Ionian]: ScaleType.Major,
  [ScaleType.NaturalMinor]: ScaleType.Aeolian,
  [ScaleType.Aeolian]: ScaleType.NaturalMinor,
};

/** As many as the list of answers has room for. */
const maxScales = 14;

export function toggleScale(choice: readonly ScaleType[], clicked: ScaleType): readonly ScaleType[] {
  // The inequality flips the clicked scale and keeps the others as they were. Ionian clicked in
  // [Major, Blues] removes its twin Major and gives [Blues, Ionian].
  return offeredScales.filter((scale) => scale !== twins[clicked] && choice.includes(scale) !== (scale === clicked));
}

export const scaleChoice: ChoiceRules<readonly ScaleType[]> = {
  read(drill, remembered) {
    // The remembered scales count only where the drill has no list of its own; the two are not
    // merged.
    const scales = drill.getPropertyArray("scales") ?? remembered.getPropertyArray("scales") ?? [];
    return offeredScales.filter((scale) => scales.includes(scale));
  },

  findProblem({ length }, { type }) {
    // Spelling needs just one scale and has no upper limit. Other types need at least 2, or there
    // is nothing to tell apart, and 15 are too many.
    if (DrillTypeHelper.isASpellingDrill(type)) {
      return length < 1 ? { key: "custom_drill_no_scale_selected" } : undefined;
    }
    if (length < 2) return { key: "custom_drill_not_enough_scales_selected" };
    return length > maxScales ? { key: "custom_drill_too_many_scales_selected" } : undefined;
  },

  apply: (choice, into) => into.setProperty("scales", choice),
};
