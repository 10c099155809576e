import type { RhythmAudioEngine } from "../../audio/rhythm/RhythmAudioEngine";
import type { RhythmAudioSession } from "../../audio/rhythm/RhythmAudioSession";
import { RhythmTrack } from "../../audio/rhythm/RhythmTrack";
import type { Bar } from "../../music/rhythm/Bar";

/** The clicks that lead into a rhythm. */
export interface CountOff {
  readonly durationNanos: number;
  /** Each with the number that one would say, and its time from the start of the count-off. */
  readonly beats: readonly { readonly number: number; readonly onsetNanos: number }[];
}

/** Counts a whole bar like `firstBar` or, abbreviated, its last two beats where it has more. */
export function addCountOff(
  engine: RhythmAudioEngine,
  session: RhythmAudioSession,
  firstBar: Bar,
  isAbbreviated: boolean,
): CountOff {
  const onsets = firstBar.getBeatTimecodes(0);
  const skipped = isAbbreviated ? Math.max(0, onsets.length - 2) : 0;
  const start = session.getLastAddedBarEndTimecode();
  if (skipped > 0) engine.addAbbreviatedCountOff(session, firstBar);
  else engine.addBar(session, firstBar, { metronomeOnly: true, metronomeTrack: RhythmTrack.CountOff });
  return {
    durationNanos: session.getLastAddedBarEndTimecode() - start,
    beats: onsets.map((onset, index) => ({ number: index + 1, onsetNanos: onset - onsets[skipped]! })).slice(skipped),
  };
}
