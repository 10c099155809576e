/*
 * Decides whether a tonic suits a scale by looking at the major key whose accidentals the scale
 * uses. A table gives the interval from the tonic up to that key, and the key then has to be a
 * natural or one of three flats. Symmetric scales skip all this, and a scale that is in neither
 * list is judged by its own tonic, as major is.
 */
import { Alteration } from "../../../music/pitch/Alteration";
import { Interval } from "../../../music/pitch/Interval";
import type { Note } from "../../../music/pitch/Note";
import { NoteName } from "../../../music/pitch/NoteName";
import type { Scale } from "../../../music/pitch/Scale";
import { ScaleType } from "../../../music/pitch/ScaleType";

const { NaturalMinor, HarmonicMinor, MelodicMinor, HungarianMinor, MinorPentatonic, Blues } = ScaleType;
const { Dorian, LydianDominant, UkrainianDorian, Phrygian, MixolydianFlat6, PhrygianDominant } = ScaleType;
const { Lydian, LydianSharp2, Mixolydian, Locrian, DorianFlat2, LocrianNatural6 } = ScaleType;
const { HalfDiminished, AlteredDominant, AlteredDiminished, WholeTone, Diminished, DominantDiminished } = ScaleType;

/** The interval from a scale's tonic up to the major key whose accidentals it borrows. The others have their own. */
const relativeKeys: readonly { readonly scales: readonly ScaleType[]; readonly interval: string }[] = [
  { scales: [Locrian, DorianFlat2, LocrianNatural6], interval: "m2" },
  { scales: [NaturalMinor, HarmonicMinor, MelodicMinor, HungarianMinor, MinorPentatonic, Blues], interval: "m3" },
  { scales: [AlteredDominant, AlteredDiminished], interval: "d4" },
  { scales: [Mixolydian], interval: "P4" },
  { scales: [HalfDiminished], interval: "d5" },
  { scales: [Lydian, LydianSharp2], interval: "P5" },
  { scales: [Phrygian, MixolydianFlat6, PhrygianDominant], interval: "m6" },
  { scales: [Dorian, LydianDominant, UkrainianDorian], interval: "m7" },
];

/** They repeat within the octave and belong to no key. */
const symmetricScales: ReadonlySet<ScaleType> = new Set([WholeTone, Diminished, DominantDiminished]);

/**
 * Bb, Eb and Ab major need two to four flats. Db and Gb need five and six, so they are left out.
 */
const flatKeys: ReadonlySet<NoteName> = new Set([NoteName.B, NoteName.E, NoteName.A]);

/** Whether a scale on this tonic can be written with few accidentals. */
export function isUsualTonic(tonic: Note, scale: Scale): boolean {
  const type = scale.getType();
  // This has to come first. Further down, a symmetric scale would count as its own key and be
  // refused on C sharp.
  if (symmetricScales.has(type)) return true;
  const relativeKey = relativeKeys.find(({ scales }) => scales.includes(type));
  // Dorian on F sharp goes up a minor seventh to E, a natural, and passes. On D sharp it reaches C
  // sharp and fails.
  const key = relativeKey ? Interval.parse(relativeKey.interval).addTo(tonic) : tonic;
  const alteration = key.getAlteration();
  // Sharp and doubly altered keys match neither half and are refused.
  return alteration === Alteration.Natural || (alteration === Alteration.Flat && flatKeys.has(key.getNote()));
}
