import { capitalize } from "../../core/utils/texts";
import type { AskedChord, ChordHalves } from "../../drills/zav/questions/chordQuestion";
import type { ChordConfig } from "../../drills/zav/ZAVDrillConfig";
import { getChordMarkup } from "../../music/pitch/chordMarkup";
import { MusicItemNames } from "../../music/pitch/MusicItemNames";

/** Asks for what there is to tell apart. `type` is how the keys of texts call a drill type. */
export function getChordQuestionKey(type: "CR" | "CSR", { chords, maxInversion }: ChordConfig): string {
  if (maxInversion === 0) return `${type}_question`;
  return chords.length === 1 ? `${type}_inversion_question` : `${type}_chord_inversion_question`;
}

/** What is given so far of an answer that names both the chord and its position. */
export function describeChordHalf({ type, inversion }: Partial<ChordHalves>): string | undefined {
  return type === undefined ? describeInversionHalf(inversion) : `${getChordMarkup(type)}…`;
}

export function describeInversionHalf(inversion: number | undefined): string | undefined {
  return inversion === undefined ? undefined : `${capitalize(MusicItemNames.getChordInversionName(inversion))}…`;
}

/** The right answer, as far as it is asked for. */
export function describeChord(
  { chords, inversions, maxInversion }: ChordConfig,
  { chord, inversion }: AskedChord,
): string {
  const type = chord.getType();
  const inversionName = MusicItemNames.getChordInversionName(inversion);
  if (maxInversion > 0 && chords.length === 1) return inversionName;
  return inversions.has(type) ? `${getChordMarkup(type)}, ${inversionName}` : getChordMarkup(type);
}
