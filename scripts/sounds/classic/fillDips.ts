import { measureLevels, raiseLevels } from "../levels";

/** Where a string falls silent, more would only raise what else the microphone heard. */
const mostDecibels = 15;

/**
 * Lets a note only ever become softer after its stroke. A string swings in two directions, which now and then cancel each
 * other: recorded alone, the note would sink, and swell again as if somebody had turned it up.
 */
export function fillDips(sides: readonly Float32Array[]): Float32Array[] {
  const levels = measureLevels(sides);
  const struckAt = levels.indexOf(Math.max(...levels));
  const raised = levels.map(() => 0);
  let later = -Infinity;
  for (let i = levels.length - 1; i > struckAt; i--) {
    later = Math.max(later, levels[i]!);
    raised[i] = Math.min(mostDecibels, later - levels[i]!);
  }
  return raiseLevels(sides, raised);
}
