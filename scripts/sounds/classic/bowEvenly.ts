import { levelsPerSecond, measureLevels, raiseLevels } from "../levels";
import { soundRate } from "../soundRate";

/** Sooner than this, a bow would begin with a knock. */
const onsetSeconds = 0.04;
/** In a melody, a note has to be heard over the end of the last one: so it begins louder than it goes on. */
const accentDecibels = 4;
const accentSeconds = 0.3;

/**
 * Bows a held note evenly. By chance, the strings of a section now add up and now cancel each other, and some notes
 * would begin much softer than others.
 */
export function bowEvenly(sides: readonly Float32Array[]): Float32Array[] {
  const raised = measureLevels(sides).map(
    (level, i) => accentDecibels * Math.exp(-i / levelsPerSecond / accentSeconds) - level,
  );
  const bowed = raiseLevels(sides, raised);
  const onset = onsetSeconds * soundRate;
  for (const samples of bowed)
    for (let i = 0; i < onset; i++) samples[i]! *= Math.sin((Math.PI * i) / (2 * onset)) ** 2;
  return bowed;
}
