/** The interval numbers that sound, from the bass upwards and each counted from the chord's own root. */
type Voices = readonly number[];

/**
 * Picks the voicing that leads on most smoothly from a model, and the first of equals. Shapes are compared, not pitches:
 * the chords may stand on different roots.
 */
export function findNearestVoicing(model: Voices, voicings: readonly Voices[]): number {
  const distances: ((voices: Voices) => number)[] = [
    (voices) => Math.abs(voices.at(-1)! - model.at(-1)!),
    (voices) => Math.abs(voices[1]! - model[1]!),
    (voices) => -model.filter((number) => voices.includes(number)).length,
    (voices) => Math.abs(voices.length - model.length),
  ];
  // Every measure only decides between those that came out equal by the measures before it.
  let nearest = voicings;
  for (const distance of distances) {
    const smallest = Math.min(...nearest.map(distance));
    nearest = nearest.filter((voices) => distance(voices) === smallest);
  }
  return voicings.indexOf(nearest[0]!);
}
