const majorScale = [0, 2, 4, 5, 7, 9, 11];

/**
 * How many semitones a step of the major scale lies above its tonic (0), or below it when the step is negative. Seen
 * from C these are the natural notes, seen from any note the perfect and major intervals.
 */
export function semitonesOfStep(step: number): number {
  const octaves = Math.floor(step / 7);
  return 12 * octaves + majorScale[step - 7 * octaves]!;
}
