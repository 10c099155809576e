import { getReleaseAudioSourceVolumeModifier } from "../../../src/audio/rhythm/RhythmVoice";
import { levelsPerSecond, measureLevels, raiseLevels } from "../levels";

/** More would raise the hiss of a recording too. */
const mostDecibels = 26;

/** The app counts on it when it chooses how loud to damp a note. */
export const decibelsAfterSecond = 20 * Math.log10(getReleaseAudioSourceVolumeModifier(1_000_000_000));

/**
 * Lets a held note die away evenly. By itself a piano note is soon so soft that its length cannot be heard, and its
 * damping would sound like a note of its own.
 */
export function evenDecay(samples: Float32Array): Float32Array {
  const levels = measureLevels([samples]);
  const loudest = Math.max(...levels);
  const struckAt = levels.indexOf(loudest);
  const raised = levels.map((level, i) => {
    const wanted = loudest + (decibelsAfterSecond * (i - struckAt)) / levelsPerSecond;
    return i <= struckAt ? 0 : Math.min(mostDecibels, wanted - level);
  });
  return raiseLevels([samples], raised)[0]!;
}
