import { Chord } from "../../../music/pitch/Chord";
import { getChordMarkup } from "../../../music/pitch/chordMarkup";
import { ChordType } from "../../../music/pitch/ChordType";
import type { Note } from "../../../music/pitch/Note";
import type { DrillItemStatistics, Split } from "../../run/DrillItemStatistics";
import { countItem } from "./countItem";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { ChordConfig } from "../ZAVDrillConfig";

// What the drills on chords have in common, whether they are heard or read.

/** A chord in one of its positions, 0 being root position. */
export interface AskedChord {
  readonly chord: Chord;
  readonly inversion: number;
  readonly root: Note;
}

/** The parts of an answer where positions are asked. */
export interface ChordHalves {
  readonly type: ChordType;
  readonly inversion: number;
}

/** The close one is the first in the list of a chord's voicings. */
export const closePosition = 0;

/** A triad has no third inversion, and chords of more than four notes have none at all. */
const hasInversion = ({ type, inversion }: ChordHalves) => inversion in Chord.getPositionsConstant(type);

/** Triads, and what becomes of them by another note or one more. */
export function isInTriadFamily(type: ChordType): boolean {
  return type <= ChordType.Diminished || (type >= ChordType.SuspendedSecond && type <= ChordType.MinorAddedFourth);
}

/** Gives nothing for a drill without chords. */
export function drawChord(
  { chordsWithWeight, inversions, excludedInversions }: ChordConfig,
  randomInt: RandomInt,
): Omit<AskedChord, "root"> | undefined {
  const chord = chordsWithWeight[randomInt(chordsWithWeight.length)];
  if (!chord) return undefined;
  if (!inversions.has(chord.getType())) return { chord, inversion: 0 };
  const asked = [...Chord.getPositionsConstant(chord.getType()).keys()].filter((it) => !excludedInversions.has(it));
  return { chord, inversion: asked[randomInt(asked.length)]! };
}

/** The notes that `build` puts into a list. Gives nothing for a chord that cannot be written on its root. */
export function buildChord(build: (notes: Note[]) => void): Note[] | undefined {
  const notes: Note[] = [];
  try {
    build(notes);
    return notes;
  } catch {
    return undefined;
  }
}

/**
 * Judges an answer. Where positions are asked, the same notes may also be read as another chord: C E G A is a sixth on C and
 * the first inversion of a minor seventh on A. They may even be another position of the chord: to the ear, C E G♭ B♭ is also
 * the second inversion of a seventh chord with a flat fifth on G♭.
 */
export function isRightChord(
  { maxInversion }: ChordConfig,
  { chord, inversion }: AskedChord,
  answer: ChordHalves,
  hasSameNotes: (answer: ChordHalves) => boolean,
): boolean {
  const isRightType = answer.type === chord.getType();
  if (maxInversion === 0) return isRightType;
  return (isRightType && answer.inversion === inversion) || (hasInversion(answer) && hasSameNotes(answer));
}

export function countChord(
  items: Record<string, DrillItemStatistics>,
  { inversions }: ChordConfig,
  { chord, inversion }: AskedChord,
  isCorrect: boolean,
  splits: readonly Split[] = [],
): void {
  const type = chord.getType();
  const inversionSplits = inversions.has(type) ? [`${inversion}` as Split] : [];
  const item = { key: type, name: getChordMarkup(type), sortOrder: type };
  countItem(items, item, isCorrect, [...splits, ...inversionSplits]);
}
