import type { TextKey } from "../../core/texts/TextKey";
import { capitalize } from "../../core/utils/texts";
import type { AskedChord, ChordHalves } from "../../drills/zav/questions/chordQuestion";
import type { ChordConfig } from "../../drills/zav/ZAVDrillConfig";
import { getChordMarkup } from "../../music/pitch/chordMarkup";
import { MusicItemNames } from "../../music/pitch/MusicItemNames";

/** The questions of a chord drill, by what there is to tell apart. */
interface ChordQuestionKeys {
  readonly chord: TextKey<"drill">;
  readonly inversion: TextKey<"drill">;
  readonly chordAndInversion: TextKey<"drill">;
}

export function getChordQuestionKey(keys: ChordQuestionKeys, { chords, maxInversion }: ChordConfig): TextKey<"drill"> {
  if (maxInversion === 0) return keys.chord;
  return chords.length === 1 ? keys.inversion : keys.chordAndInversion;
}

/** Describes the part that is given so far of an answer with both the chord and its position. */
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
